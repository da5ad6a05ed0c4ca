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
  const pairs = text.match(/urls=.*|[^&]+/gs) ?? []
  return Object.fromEntries(
    pairs.map(pair => {
      const [name = '', ...value] = pair.split('=')
      return [name, value.join('=')]
    }),
  )
}
