/** Takes the encoding off a text; a text that was never encoded stays as it is. */
export function decoded(text: string, decode = decodeURIComponent): string {
  try {
    return decode(text)
  } catch {
    return text
  }
}

/** An address taken apart, or `undefined` for a text that is none. */
export function parseUrl(text: string | undefined): URL | undefined {
  try {
    return new URL(text ?? '')
  } catch {
    return undefined
  }
}
