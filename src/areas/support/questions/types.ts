import type { TeacherQuestion } from '@/areas/question'

/** A question whose answer the person has urged. */
export interface UrgeEntry {
  question_id: string
  /** 0: there is an answer that the person hasn't seen. */
  is_read: number
  /** When the person urged it. */
  update_time: string
  /** `null` when it was deleted. */
  question: TeacherQuestion | null
}

interface TeacherAnswer {
  /** HTML. */
  content: string
  images?: string[]
  teacher_avatar: string
  update_time: string
}

export interface QuestionReply {
  question: TeacherQuestion & {
    /** What was asked about. 1: the exam question `obj_id`, 2: the lesson `obj_id`. */
    type: number
    obj_id: number
    course_id: number
    chapter_id: number
    course_name: string
    chapter_name: string
    /** Not 0: the person has urged an answer, or has thanked for it. */
    is_urge: number
    is_help: number
  }
  /** An empty list until a teacher has answered. */
  Answer: TeacherAnswer | [] | null
}

/** Whether there are new answers to the person's own questions, and to those that they have urged. */
export interface UnreadAnswers {
  release_read: number
  urge_read: number
}
