import type { Id } from '@/areas/question'
import type { Section } from '../answerCache'
import { userRecord } from '../userRecord'

/** What is typed and not confirmed yet is no answer: it waits in its box, until it is confirmed or deleted. */
export function answerDrafts(userId: Id | undefined, section: Section, chapterId: Id = '') {
  const record = userRecord<Record<string, string>>('answerDrafts', userId, () => ({}))
  const key = (questionId: Id) => `${section} ${chapterId} ${questionId}`
  return {
    of: (questionId: Id): string | undefined => record.value[key(questionId)],

    keep(questionId: Id, text: string): void {
      record.change(texts => {
        if (text) texts[key(questionId)] = text
        else delete texts[key(questionId)]
      })
    },
  }
}
