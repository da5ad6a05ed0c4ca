/** A type that a report can have. */
export interface TypeChoice {
  id: number
  title: string
  describe?: string
}

/** A complaint about the staff, or feedback about the app. */
export interface Report {
  content: string
  /** When it was sent, ready to show. */
  create_time: string
  images?: string[]

  /** Complaints only: the type, and the number to call back. */
  type_name?: string
  mobile?: string

  /** Feedback only. The service may know something else of a complaint by these names. */
  _id?: string
  advice_name?: string
  /** Above 0: the service has answered or changed something, last at `update_time`. */
  status?: number
  update_time?: string
  /** 0: there is an answer that the sender hasn't seen. */
  is_read?: number
}

export interface ReportPage {
  list?: Report[]
  more: number
}

export interface FeedbackReply {
  avatar: string
  nickname: string
  create_time: string
  content: string
  images?: string[]
  /** Missing in the sender's own supplement. */
  teacher_name?: string
}

export interface FeedbackThread {
  Feedback: Report
  reply?: FeedbackReply[] | null
}
