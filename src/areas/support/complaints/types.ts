/** What a report can be about, as its sender chooses it. */
export interface TypeChoice {
  id: number | string
  title: string
  describe?: string
}

/** What somebody has told the service: a complaint about its staff, or feedback about the app. */
export interface Report {
  content: string
  /** When it was sent, ready to show. */
  create_time: string
  images?: string[] | null

  /** Complaints: what it is about, and the number to call. */
  type_name?: string
  mobile?: string

  /** Feedback, which the service answers in writing. */
  _id?: string
  advice_name?: string
  /** Above 0 something has happened since, at last at the time of the update. */
  status?: number | string
  update_time?: string
  /** 0: there is an answer that its sender has not seen. */
  is_read?: number | string
}

export interface ReportPage {
  list?: Report[] | null
  more: number | string
}

export interface FeedbackReply {
  avatar: string
  nickname: string
  create_time: string
  content: string
  images?: string[] | null
  /** Who answers; what the sender has added names nobody. */
  teacher_name?: string
}

export interface FeedbackThread {
  Feedback: Report
  reply?: FeedbackReply[] | null
}
