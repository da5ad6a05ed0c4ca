/** Ids arrive as numbers or as texts of the same digits: compare them with `sameId`. */
export type Id = number | string

export function sameId(one: Id, other: Id): boolean {
  return String(one) === String(other)
}
