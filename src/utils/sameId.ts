/** Ids arrive as numbers or as texts of the same digits. */
export function sameId(one: number | string, other: number | string): boolean {
  return String(one) === String(other)
}
