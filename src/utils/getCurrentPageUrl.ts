/** The query of a page as text, for links that lead back to it; "" when it has none. */
export function getCurrentPageUrl(query: Readonly<Record<string, string | undefined>>): string {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${value}`)
  return pairs.length ? `?${pairs.join('&')}` : ''
}
