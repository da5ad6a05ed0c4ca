import { computed } from 'vue'
import type { QuestionItem } from '../types'
import { commentThread, type Thread } from './thread'
import type { QuestionIds } from './types'

type Threads = Map<number, Thread>

/**
 * The comments on the questions that a page holds ready. A question that leaves them loses its comments, and they are
 * asked for again when it comes back. So are those of a question that is to start afresh.
 */
export function useThreads(
  questions: () => readonly (QuestionItem | undefined)[],
  idsOf: (question: QuestionItem) => QuestionIds,
  startsAfresh: (question: QuestionItem) => boolean = () => false,
): (question: QuestionItem) => Thread {
  const threads = computed<Threads>(before => {
    const kept = (question: QuestionItem) => (startsAfresh(question) ? undefined : before?.get(question.id))
    const held = questions().filter(question => question !== undefined)
    return new Map(held.map(question => [question.id, kept(question) ?? commentThread(idsOf(question))]))
  })
  return question => threads.value.get(question.id)!
}
