import { draft, draftPlaces } from '@/store/drafts'
import type { Id } from '../types'

const placeOf = (work: string, questionId: Id) => `${work} ${questionId}`

/** What is chosen or typed as the answer to a question, and not confirmed yet. `work` is what it is answered for. */
export const answerDraft = (work: string, questionId: Id, userId?: Id) =>
  draft(placeOf(work, questionId), userId)

/** The questions of which there is such a draft. */
export function withDraft<Question extends { id: Id }>(
  work: string,
  questions: readonly Question[],
  userId?: Id,
): Question[] {
  const places = new Set(draftPlaces(userId))
  return questions.filter(({ id }) => places.has(placeOf(work, id)))
}

/** For who begins these questions anew. */
export function forgetDrafts(work: string, questions: readonly { id: Id }[], userId?: Id): void {
  for (const { id } of withDraft(work, questions, userId)) answerDraft(work, id, userId).value = ''
}
