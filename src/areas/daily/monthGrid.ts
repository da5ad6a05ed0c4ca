import { dateFormat, getzf } from '@/utils/dates'

export interface MonthCell {
  /** "YYYY-MM-DD" */
  date: string
  day: number
  /** Of the month itself; the others fill up its first and last week. */
  isOwn: boolean
}

export interface Month {
  year: number
  /** 1 to 12. */
  month: number
}

/** The month of a date such as "2027-01-31", and its text, "2027-01". */
export const monthOf = (date: string): Month => ({
  year: Number(date.slice(0, 4)),
  month: Number(date.slice(5, 7)),
})
export const monthText = ({ year, month }: Month) => `${year}-${getzf(month)}`

/** A date such as "2027-01-31" in words: "2027年01月31日". */
export function dateInWords(date: string): string {
  const [year, month, day] = date.split('-')
  return `${year}年${month}月${day}日`
}

/** The weeks of a month, each from Sunday to Saturday. With `spare` one more follows, up to six. */
export function monthGrid({ year, month }: Month, { spare = false } = {}): MonthCell[][] {
  const before = new Date(year, month - 1, 1).getDay()
  const length = new Date(year, month, 0).getDate()
  const whole = Math.ceil((before + length) / 7)
  const weeks = spare ? Math.min(whole + 1, 6) : whole
  return Array.from({ length: weeks }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const date = new Date(year, month - 1, 1 - before + week * 7 + weekday)
      return {
        date: dateFormat(date, 'yyyy-MM-dd'),
        day: date.getDate(),
        isOwn: date.getMonth() === month - 1,
      }
    }),
  )
}

export const weekdays = ['日', '一', '二', '三', '四', '五', '六']
