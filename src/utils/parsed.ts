/** What a text of JSON holds; nothing for a damaged text, or for "null". */
export function parsed<T>(text = 'null'): T | undefined {
  try {
    return (JSON.parse(text) as T | null) ?? undefined
  } catch {
    return undefined
  }
}
