/**
 * Reads a navigation target that came as text. Values stay as they are written; `urls` holds a web address and
 * therefore takes the whole rest, with every "&" in it.
 */
export function readTarget(target: string, from: string): { path: string; query: Record<string, string> } {
  const mark = target.indexOf('?')
  const address = mark < 0 ? target : target.slice(0, mark)
  return { path: resolvePath(address, from), query: mark < 0 ? {} : readQuery(target.slice(mark + 1)) }
}

function resolvePath(address: string, from: string): string {
  if (address.startsWith('/')) return address.slice(1)
  const folders = from.split('/').slice(0, -1)
  for (const step of address.split('/')) {
    if (step === '..') folders.pop()
    else if (step !== '.') folders.push(step)
  }
  return folders.join('/')
}

function readQuery(text: string): Record<string, string> {
  const query: Record<string, string> = {}
  let rest = text
  while (rest) {
    const whole = rest.startsWith('urls=')
    const end = whole ? -1 : rest.indexOf('&')
    const pair = end < 0 ? rest : rest.slice(0, end)
    rest = end < 0 ? '' : rest.slice(end + 1)
    const equals = pair.indexOf('=')
    if (pair) query[equals < 0 ? pair : pair.slice(0, equals)] = equals < 0 ? '' : pair.slice(equals + 1)
  }
  return query
}
