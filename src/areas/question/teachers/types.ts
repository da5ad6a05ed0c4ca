/** What a question to the teachers is about. */
export interface AskQuestionProps {
  course_id?: number
  chapter_id?: number
  obj_id: number
  /** "1" a question of the question bank, "2" a lesson. */
  type: '1' | '2'
}

/** What somebody has asked the teachers. */
export interface TeacherQuestion {
  _id: string
  avatar: string
  nickname: string
  content: string
  images?: string[]
  /** Date, a blank, time. */
  create_time: string
  update_time: string
  /** How many wait for an answer, and how many have found it helpful. */
  urge_num: number
  help_num: number
  /** 1: answered. */
  status: number
  /** Among somebody's own: 0 when there is an answer that they have not seen. */
  is_read?: number
}
