/** Where the time of an exam stands. All in seconds, counted from the first visit on. */
interface ExamTime {
  /** All there is. */
  full: number
  /** What had passed when this visit began. */
  from: number
  now: number
}

export const timeLeft = ({ full, now }: ExamTime) => Math.max(0, full - now)

/** The share of this visit's time that has passed. */
export function sharePassed({ full, from, now }: ExamTime): number {
  return now >= full ? 1 : (now - from) / (full - from)
}

/** Tells by its colour that the time runs out. */
export function ringColor(share: number): string {
  if (share >= 0.9) return '#FF6D6D'
  return share >= 0.8 ? '#FF9C40' : 'var(--main)'
}

/** Minutes and seconds. The minutes go beyond 59: an hour and a half is 90:00. */
export function asMinutes(seconds: number): string {
  if (seconds === Infinity) return '--:--'
  return [Math.floor(seconds / 60), Math.floor(seconds % 60)]
    .map(part => String(part).padStart(2, '0'))
    .join(':')
}
