import type { ImMessage } from '@/phone/outside/messaging'

const isLater = (a: ImMessage, b: ImMessage) =>
  a.time > b.time || (a.time === b.time && a.sequence > b.sequence)

/** Adds messages that have just come, each one once and by its time. With each, the oldest goes when there are `most`. */
export function withNew(
  list: readonly ImMessage[],
  arrived: readonly ImMessage[],
  most = Infinity,
): readonly ImMessage[] {
  const next = [...list]
  const known = new Set(list.map(({ ID }) => ID))
  for (const message of arrived) {
    if (known.has(message.ID)) continue
    known.add(message.ID)
    if (next.length >= most) next.shift()
    let place = next.length
    while (place && isLater(next[place - 1]!, message)) place--
    next.splice(place, 0, message)
  }
  return next
}

/** Puts a page of older messages in front. */
export function withOlder(
  list: readonly ImMessage[],
  older: readonly ImMessage[],
  by?: 'clientTime',
): readonly ImMessage[] {
  const shown = new Set(list.map(({ ID }) => ID))
  const page = older.filter(({ ID }) => !shown.has(ID))
  if (by) page.sort((a, b) => a[by] - b[by])
  return [...page, ...list]
}

/** What stands before a page that was loaded anew, where the two overlap. With a gap between them there is nothing. */
export function beforePage(list: readonly ImMessage[], [first]: readonly ImMessage[]): readonly ImMessage[] {
  return list.slice(
    0,
    Math.max(
      0,
      list.findIndex(({ ID }) => ID === first?.ID),
    ),
  )
}
