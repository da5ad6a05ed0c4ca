import type { QuestionItem } from '@/areas/question/types'

/** A question as it is written down. Its options get their letters when it is asked for. */
export type WrittenQuestion = Omit<QuestionItem, 'id' | 'sort' | 'option'> & { option?: string[] }
