/** A whole number as text. A longer one, such as that of a parcel, would lose its last digits. */
export const wholeNumber = '-?(?:0|[1-9]\\d{0,14})'
const isNumber = new RegExp(`^${wholeNumber}$`)

/**
 * The id of a record, where it comes from an address or from storage: there it may be text, and everywhere else it is a
 * number. What can't be a number stays as it is, as it does in replies: a record has the same id wherever that comes from.
 */
export function idOf(id: number | string): number
export function idOf(id?: number | string): number | undefined
export function idOf(id?: number | string): number | undefined {
  return (typeof id === 'string' && isNumber.test(id) ? Number(id) : id) as number | undefined
}

/** For records out of storage: earlier versions of the app have kept ids as they had come, as number or text. */
export function renewIds<T extends object>(record: T, ...names: (keyof T)[]): void {
  const ids = record as Record<keyof T, number | undefined>
  for (const name of names) ids[name] = idOf(ids[name])
}

/** The ids among the fields of an address: `const { course_id, chapter_id } = idsIn(page.query)`. */
export const idsIn = (query: Readonly<Record<string, string | undefined>>) =>
  Object.fromEntries(Object.entries(query).map(([name, id]) => [name, idOf(id)])) as Readonly<
    Record<string, number | undefined>
  >
