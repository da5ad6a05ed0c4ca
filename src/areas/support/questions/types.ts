import type { TeacherQuestion } from '@/areas/question'

/** A question that somebody has urged. */
export interface UrgeEntry {
  question_id: string
  /** 0: there is an answer that they have not seen. */
  is_read: number | string
  /** When they have urged it. */
  update_time: string
  question: TeacherQuestion
}

interface TeacherAnswer {
  /** As markup. */
  content: string
  images?: string[] | null
  teacher_avatar: string
  update_time: string
}

export interface QuestionReply {
  question: TeacherQuestion & {
    /** What it is about: 1 a question of the question bank, 2 a lesson; `obj_id` is its id. */
    type: number | string
    obj_id: number | string
    course_id: number | string
    chapter_id: number | string
    course_name: string
    chapter_name: string
    /** Not 0 when the person has urged it, or was helped by its answer. */
    is_urge: number | string
    is_help: number | string
  }
  /** An empty list as long as nobody has answered. */
  Answer: TeacherAnswer | [] | null
}

/** Where an answer waits that the person has not seen: among what they have asked, and what they have urged. */
export interface UnreadAnswers {
  release_read: number | string
  urge_read: number | string
}
