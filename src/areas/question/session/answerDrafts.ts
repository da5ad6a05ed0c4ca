import { draft, draftPlaces } from '@/store/drafts'
import type { Id } from '../types'

/**
 * Keeps what somebody has chosen or typed and not confirmed yet, until they come back. `work` names what the questions
 * are answered for, such as practice on a chapter.
 */
export function answerDrafts(work: string, userId?: Id) {
  const placeOf = (id: Id) => `${work} ${id}`
  function keep({ id }: { id: Id }, text: string): void {
    const kept = draft(placeOf(id), userId)
    if (kept.value !== text) kept.value = text
  }
  /** The questions that have a draft, each with its text. */
  function find<Question extends { id: Id }>(questions: readonly Question[]): [Question, string][] {
    const places = new Set(draftPlaces(userId))
    return questions
      .filter(({ id }) => places.has(placeOf(id)))
      .map(question => [question, draft(placeOf(question.id), userId).value])
  }
  return {
    keep,
    find,
    /** For who begins these questions anew. */
    forget: (questions: readonly { id: Id }[]) => find(questions).forEach(([question]) => keep(question, '')),
  }
}
