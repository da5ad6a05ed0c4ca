/** The value of a JSON text, or `undefined` if the text is damaged or "null". */
export function parsed<T>(text = 'null'): T | undefined {
  try {
    return (JSON.parse(text) as T | null) ?? undefined
  } catch {
    return undefined
  }
}
