import type { Month } from '../monthGrid'

/** How a day stands in the calendar; one without a look has only its number. */
type DayLook = 'today' | 'signed' | 'missed' | undefined

/** The beginning of a day, in seconds, as the service counts. */
export const startOf = (date: string) => new Date(`${date}T00:00`).getTime() / 1000

/** The day on which somebody joined isn't missed: it began before they had joined. */
export function dayLook(date: string, today: string, joined: number, isSigned: boolean): DayLook {
  if (date === today) return 'today'
  if (date > today || startOf(date) < joined) return undefined
  return isSigned ? 'signed' : 'missed'
}

/** There are no check-ins from before. */
const first: Month = { year: 2020, month: 10 }

/** The month that lies so many before this one; nothing when that is too early, or still to come. */
export function monthBefore({ year, month }: Month, ago: number): Month | undefined {
  const count = year * 12 + month - 1 - ago
  if (ago < 0 || count < first.year * 12 + first.month - 1) return undefined
  return { year: Math.floor(count / 12), month: (count % 12) + 1 }
}
