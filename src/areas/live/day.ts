import type { LiveItem } from './types'

/** "今日", "明日", or the day as the service writes it. */
export function liveDay({ date_start_timestamp, live_day }: LiveItem): string {
  const midnight = (daysAhead: number) => {
    const today = new Date()
    return new Date(today.getFullYear(), today.getMonth(), today.getDate() + daysAhead).getTime()
  }
  const start = date_start_timestamp * 1000
  if (start < midnight(0) || start >= midnight(2)) return live_day
  return start < midnight(1) ? '今日' : '明日'
}
