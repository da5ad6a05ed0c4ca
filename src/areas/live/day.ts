import { today } from '@/phone/today'
import { dateFormat, timeFormat } from '@/utils/dates'
import type { LiveItem } from './types'

/** "今日", "明日", or the day as the service writes it. */
export function liveDay({ date_start_timestamp, live_day }: LiveItem): string {
  const start = timeFormat(date_start_timestamp, 'yyyy-MM-dd')
  if (start === today.value) return '今日'
  const tomorrow = new Date(`${today.value}T00:00`)
  tomorrow.setDate(tomorrow.getDate() + 1)
  return start === dateFormat(tomorrow, 'yyyy-MM-dd') ? '明日' : live_day
}
