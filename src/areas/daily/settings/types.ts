/** A subject that the day's questions are drawn from. The one with the id "all" stands for all of them. */
export interface PlanSubject {
  id: number | 'all'
  name: string
  exam_num: number
}

export interface DailyPlan {
  info: {
    /** "HH:MM" */
    remind_time?: string
    /** Markup. */
    exam_text?: string
  }
  lists: PlanSubject[]
}
