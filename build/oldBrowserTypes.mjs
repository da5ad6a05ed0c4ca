// TypeScript's own types promise everything that the newest browsers have. This writes a second edition of them, in which
// all that the oldest browsers of package.json lack may be undefined: `navigator.setAppBadge?.(1)` passes the type check,
// `list.toSorted()` does not. "libReplacement" in tsconfig.json has TypeScript take it. Run by `npm run types`.
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import ts from 'typescript'
import { data, isNew } from './browserData.mjs'

const known = { ...data.api, ...data.javascript.builtins }
const source = 'node_modules/typescript/lib'
const target = 'node_modules/@typescript'

/**
 * The type check lets `if (navigator.isNew)` pass where the field may be undefined, and a missing field would count as a
 * no. New fields of these types are made "void" in place of it, which can't be tested or read.
 */
const plain = [ts.SyntaxKind.NumberKeyword, ts.SyntaxKind.StringKeyword, ts.SyntaxKind.BooleanKeyword]

/** The text of one file of TypeScript's types with all that is new made optional; nothing if nothing in it is. */
function markNew(file) {
  const text = readFileSync(`${source}/${file}`, 'utf8')
  const tree = ts.createSourceFile(file, text, ts.ScriptTarget.Latest)
  /** The file with the iterators' methods is a module, which declares them in a block named "global". */
  const statements = tree.statements.flatMap(one => (one.name?.text === 'global' ? one.body.statements : one))
  /** What is written into the text, and where. */
  const marks = []
  const markMembers = (members, owners) => {
    for (const member of members) {
      const name = member.name?.text
      const feature = owners
        .map(owner => known[owner]?.[name] ?? known[owner]?.[`${name}_static`])
        .find(Boolean)
      if (!isNew(feature) || member.questionToken || ts.isSetAccessor(member)) continue
      if (!ts.isMethodSignature(member) && plain.includes(member.type.kind))
        marks.push([member.type.getStart(tree), 'void /* '], [member.type.end, ' */'])
      else marks.push(ts.isGetAccessor(member) ? [member.type.end, ' | undefined'] : [member.name.end, '?'])
    }
  }
  /**
   * For each interface those that extend it. Some, such as "Body", exist only in TypeScript: the data tells of their
   * members where it tells of "Request" and "Response".
   */
  const heirs = new Map()
  const interfaces = statements.filter(ts.isInterfaceDeclaration)
  for (const { name, heritageClauses = [] } of interfaces)
    for (const { expression } of heritageClauses.flatMap(({ types }) => types))
      heirs.set(expression.text, [...(heirs.get(expression.text) ?? []), name.text])

  for (const { name, members } of interfaces) {
    const owner = name.text.replace(/^Readonly(?=Array|Map|Set)|(?<=Iterator)Object$|Constructor$/, '')
    // Of something that is new as a whole, only the way to it is marked: code that has got it may use all of it.
    if (!isNew(known[owner])) markMembers(members, known[owner] ? [owner] : (heirs.get(owner) ?? []))
  }
  for (const statement of statements.filter(ts.isVariableStatement))
    for (const { name, type } of statement.declarationList.declarations) {
      if (isNew(known[name.text] ?? data.api.Window[name.text])) marks.push([type.end, ' | undefined'])
      else if (ts.isTypeLiteralNode(type)) markMembers(type.members, [name.text])
    }
  if (!marks.length) return undefined
  marks.sort(([a], [b]) => a - b)
  const pieces = marks.map(([at, mark], index) => text.slice(marks[index - 1]?.[0] ?? 0, at) + mark)
  return pieces.join('') + text.slice(marks.at(-1)[0])
}

for (const file of readdirSync(source)) {
  const [, name, part = 'index'] = /^lib\.(dom|es20\d\d|esnext)(?:\.(\w+))?\.d\.ts$/.exec(file) ?? []
  if (!name) continue
  const path = `${target}/lib-${name}/${part}.d.ts`
  mkdirSync(dirname(path), { recursive: true })
  const text = markNew(file)
  if (text) writeFileSync(path, text)
  else rmSync(path, { force: true })
}
