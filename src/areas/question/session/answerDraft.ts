import { draft } from '@/store/drafts'
import type { CachedAnswer, Id } from '../types'

/** What is typed as the answer to a question, and not confirmed yet. `work` is what the question is answered for. */
export const answerDraft = (work: string, questionId: Id, userId?: Id) =>
  draft(`${work} ${questionId}`, userId)

/** What is chosen there, and not confirmed yet. */
export const chosenDraft = (work: string, userId?: Id) =>
  draft<readonly CachedAnswer[]>(`${work} chosen`, userId, [])

/** Begins these questions anew: what is written or chosen, and not confirmed yet, goes, too. */
export function forgetDrafts(
  work: string,
  questions: readonly { id: Id; type: number }[],
  userId?: Id,
): void {
  for (const { id, type } of questions) if (type === 5) answerDraft(work, id, userId).value = ''
  const ids = new Set(questions.map(({ id }) => String(id)))
  const chosen = chosenDraft(work, userId)
  chosen.value = chosen.value.filter(({ exam_id }) => !ids.has(String(exam_id)))
}
