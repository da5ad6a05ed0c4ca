/** A study plan to choose; the one with the id -1 is the user's own. */
export interface StudyPlanCategory {
  id: number
  name: string
}

export interface StudyPlanItem {
  /** "HH:MM" */
  plan_time: string
  name: string
  /** 1 questions of a chapter, 2 its video. */
  type: number
  /** 0 to do, 1 done. */
  status: number
  course_id: number
  chapter_id: number
}

export interface StudyPlanDay {
  /** "YYYY-MM-DD" */
  day: string
  plans: StudyPlanItem[]
}
