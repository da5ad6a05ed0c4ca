/** An address taken apart, or `undefined` for a text that is none. */
export function parseUrl(text: string | undefined): URL | undefined {
  try {
    return new URL(text ?? '')
  } catch {
    return undefined
  }
}
