// Finds what the styles use and the oldest browsers of package.json lack. Run by `npm run lint`.
import { readdirSync, readFileSync } from 'node:fs'
import postcss from 'postcss'
import { data, isNew } from './browserData.mjs'

const { properties, selectors, types, 'at-rules': atRules } = data.css
const functions = { ...types, ...types.color, ...types['transform-function'] }

/** The build writes these in a way that old browsers know. */
const carried = ['color-mix', 'mask', 'user-select', 'backdrop-filter']
/** A page works and looks right also in a browser that ignores these. */
const extras =
  'accent-color contain-intrinsic-height content-visibility cursor field-sizing outline overflow-anchor overscroll-behavior resize scrollbar-width text-wrap -webkit-touch-callout'
const allowed = new Set([...carried, ...extras.split(' ')])

/** The names in a rule or a declaration, each with what the data tells of it. */
function* namesIn({ type, name, selector, prop, value }) {
  if (type === 'atrule') yield [name, atRules[name]]
  if (type === 'rule') for (const [, name] of selector.matchAll(/:([\w-]+)/g)) yield [name, selectors[name]]
  if (type !== 'decl') return
  yield [prop, properties[prop]]
  for (const [word] of value.matchAll(/(?<![\w-])[a-z][\w-]+/g))
    if (!allowed.has(prop)) yield [`${prop}: ${word}`, properties[prop]?.[word]]
  for (const [, name] of value.matchAll(/([\w-]+)\(/g)) yield [name, functions[name]]
  for (const [, unit] of value.matchAll(/\d([a-z]+)\b/g)) yield [unit, types.length[unit]]
}

for (const file of readdirSync('src', { recursive: true })) {
  if (!/\.(css|vue)$/.test(file)) continue
  const text = readFileSync(`src/${file}`, 'utf8')
  const styles = file.endsWith('.css')
    ? text
    : [...text.matchAll(/<style[^>]*>(.*?)<\/style>/gs)].map(([, style]) => style).join('')
  postcss.parse(styles).walk(piece => {
    for (const [name, feature] of namesIn(piece)) {
      if (allowed.has(name) || !isNew(feature)) continue
      console.error(`src/${file}: "${name}" is unknown to the oldest browsers.`)
      process.exitCode = 1
    }
  })
}
