import { computed } from 'vue'
import type { Id, QuestionItem } from '../types'
import { commentThread, type Thread } from './thread'
import type { Subject } from './types'

type Threads = Map<Id, Thread>

/**
 * The comments on the questions that a page holds ready. A question that leaves them loses its comments, and they are
 * asked for again when it comes back.
 */
export function useThreads(
  questions: () => readonly (QuestionItem | undefined)[],
  subjectOf: (question: QuestionItem) => Subject,
): (question: QuestionItem) => Thread {
  const threads = computed<Threads>(before => {
    const held = questions().filter(question => question !== undefined)
    return new Map(
      held.map(question => [question.id, before?.get(question.id) ?? commentThread(subjectOf(question))]),
    )
  })
  return question => threads.value.get(question.id)!
}
