import type { World } from './world'

const isEmptyList = (value: unknown) => Array.isArray(value) && !value.length

/**
 * The real service was written by many people, in a language that hardly tells 1 from "1", nothing from an empty text, or
 * a list from a record. So the same reply can come in several ways, and the app has to understand them all. The sample
 * service writes in the first one, and for journeys in any.
 */
const ways = {
  plain: value => value,
  /** Numbers come as text. */
  texts: value => (typeof value === 'number' ? String(value) : value),
  /** Texts of digits come as numbers, prices too. */
  digits: value =>
    typeof value === 'string' && /^(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value,
  /** Nothing comes as `null`. */
  nulls: value => (value === '' || isEmptyList(value) ? null : value),
  /** A list from which rows were taken is a record by the places of the others. A record without fields is a list. */
  gaps(value) {
    if (typeof value !== 'object' || value === null) return value
    if (!Object.keys(value).length) return []
    return Array.isArray(value) ? Object.fromEntries(value.map((row, at) => [2 * at + 1, row])) : value
  },
  /** Empty lists don't come at all. */
  absent(value) {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
    return Object.fromEntries(Object.entries(value).filter(([, field]) => !isEmptyList(field)))
  },
} satisfies Record<string, (value: unknown) => unknown>

type Way = keyof typeof ways

/** "mixed": each endpoint in a way of its own. */
const wayNames = [...(Object.keys(ways) as Way[]), 'mixed'] as const

/** One of some, always the same for the same text. */
const pick = <T>(some: readonly T[], text: string): T =>
  some[[...text].reduce((sum, letter) => sum + letter.codePointAt(0)!, 0) % some.length]!

/** How the service writes in a world: as its name begins, such as "texts.1", or as that picks. */
export const wayIn = ({ name }: World) =>
  wayNames.find(way => way === name.split('.')[0]) ?? (name ? pick(wayNames, name) : 'plain')

/** The data of a reply, as this world's service writes it. */
export function written(data: unknown, world: World, path: string): unknown {
  if (/^(messaging|payment)\//.test(path)) return data // these stand in for other companies
  const named = wayIn(world)
  const way = ways[named === 'mixed' ? pick(Object.keys(ways) as Way[], path) : named]
  const rewrite = (value: unknown): unknown => {
    if (typeof value !== 'object' || value === null) return way(value)
    const fields = Object.entries(value).map(([name, field]) => [name, rewrite(field)] as const)
    return way(Array.isArray(value) ? fields.map(([, field]) => field) : Object.fromEntries(fields))
  }
  // `null` in place of all the data would say that there is no reply.
  return rewrite(data) ?? data
}
