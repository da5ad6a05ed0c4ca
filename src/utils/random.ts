/** A text of `count` random digits; it may begin with zeros. */
export function random_nunber(count: number): string {
  return Array.from({ length: count }, () => Math.floor(Math.random() * 10)).join('')
}
