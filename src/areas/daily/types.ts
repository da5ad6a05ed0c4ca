/** How far the person is with the day's questions. */
export interface DayStatus {
  /** 1: still open. 2: done. Anything else: there is a result, if it has an `id`. */
  status: number
  day: string
  /** How many questions were done. */
  num: number
  /** The result. */
  id: number
}
