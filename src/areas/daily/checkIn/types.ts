/** What the service keeps of a person's days of practice. */
interface CheckInInfo {
  /** When the person joined, in seconds. */
  join_time: number | string
  join_day_num: number
  do_day_num: number
  /** The rules, as markup. */
  bk_desc: string
  score: number
}

export interface CheckIns {
  info: CheckInInfo
  /** The days of the month on which the person has checked in; some stand there twice. */
  lists: (number | string)[]
}
