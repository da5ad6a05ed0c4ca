/** Takes the encoding off a text; a text that was never encoded stays as it is. */
export function decoded(text: string, decode = decodeURIComponent): string {
  try {
    return decode(text)
  } catch {
    return text
  }
}

/** An address without the parts of its query that hold one of these texts. Web pages may have a second one after "#". */
export function withoutSecrets(address: string, secrets: readonly (string | undefined)[]): string {
  const isSecret = (part: string) => secrets.some(secret => secret && decoded(part).includes(secret))
  const parts = address.split(/(?=[?&#])/).map(part => (isSecret(part) ? part[0] : part))
  return parts
    .join('')
    .replace(/([?&])&+/g, '$1')
    .replace(/[?&](?=#|$)/g, '')
}

/** The address as a URL, or `undefined` if the text is no address. */
export function parseUrl(text: string | undefined): URL | undefined {
  try {
    return new URL(text ?? '')
  } catch {
    return undefined
  }
}
