import type { ImMessage } from '@/phone/outside/messaging'

export const isLater = (a: ImMessage, b: ImMessage) =>
  a.time > b.time || (a.time === b.time && a.sequence > b.sequence)

/** Adds new messages in the order of time, each once. Beyond `most`, each new one removes the oldest. */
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

/** The known messages before a newly loaded page. If they don't reach up to it, none: there would be a gap. */
export function beforePage(list: readonly ImMessage[], [first]: readonly ImMessage[]): readonly ImMessage[] {
  const at = list.findIndex(({ ID }) => ID === first?.ID)
  return at < 0 ? [] : list.slice(0, at)
}
