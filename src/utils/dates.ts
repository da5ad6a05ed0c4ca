/** Unix time in seconds, as the service gives it. */
type Seconds = number | string

const dayMs = 86_400_000

/** Two digits: 7 gives "07". */
export function getzf(value: number | string): string {
  return Number(value) < 10 ? `0${value}` : String(value)
}

/** Fills a pattern such as "yyyy-MM-dd hh:mm:ss". */
export function dateFormat(date: Date, pattern: string): string {
  const fields: Record<string, number> = {
    yyyy: date.getFullYear(),
    MM: date.getMonth() + 1,
    dd: date.getDate(),
    hh: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  }
  return pattern.replace(/yyyy|MM|dd|hh|mm|ss/g, field => getzf(fields[field]!))
}

export function timeFormat(time: Seconds, pattern = 'yyyy-MM-dd hh:mm:ss'): string {
  return dateFormat(new Date(Number(time) * 1000), pattern)
}

/** Date and time of a Unix time in seconds or in milliseconds. */
export function getMyDate(time: number | string, withSeconds = false): string {
  const inMilliseconds = Number(time) > 9_999_999_999
  return timeFormat(
    inMilliseconds ? Number(time) / 1000 : time,
    withSeconds ? 'yyyy-MM-dd hh:mm:ss' : 'yyyy-MM-dd hh:mm',
  )
}

/** When something was said, as told on `day`: of that day only the time, then "昨天" and "前天", then the date. */
export function returnDiyDate(time: Seconds, day: string): string {
  const today = new Date(`${day}T00:00`).getTime()
  const said = Number(time) * 1000
  const timeOfDay = timeFormat(time, 'hh:mm')
  if (said >= today) return timeOfDay
  if (said >= today - dayMs) return `昨天 ${timeOfDay}`
  if (said >= today - 2 * dayMs) return `前天 ${timeOfDay}`
  return timeFormat(time, 'MM-dd hh:mm')
}

/** A duration as "hh:mm:ss"; the hours may grow beyond two digits. */
export function formatS(seconds: number): string {
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => getzf(Math.floor(part))).join(':')
}

/** A duration in words, such as "12分34秒" or "45秒". */
export function lengthText(seconds: number): string {
  const minutes = Math.floor(seconds / 60)
  return `${minutes ? `${minutes}分` : ''}${seconds % 60}秒`
}
