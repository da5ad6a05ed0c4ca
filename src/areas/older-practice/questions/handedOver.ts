import type { QuestionItem } from '@/areas/question'

declare module '@/phone/storage' {
  /** What one page hands to the next, as it is too much for a query. */
  interface StoredValues {
    similar_exams: QuestionItem[]
    /** To recite. */
    beiti: QuestionItem[]
    /** The lesson whose quiz is taken. */
    videoTestData: { course_id: number; chapter_id: number }
  }
}
