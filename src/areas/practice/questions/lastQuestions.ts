import type { Query } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { pause } from '@/utils/pause'
import { patienceMs } from '../cards/requests'
import type { Filters } from '../filterCache'
import type { Load, LoadedQuestions } from './requests'

let last: { load: Load; asked: string; reply: LoadedQuestions } | undefined

/** Loads a page's questions. Somebody who comes back to them from the card goes on without a network, too. */
export async function loadQuestions(
  load: Load,
  query: Query,
  filters: Filters,
  userId?: number,
): Promise<Reply<LoadedQuestions>> {
  const asked = JSON.stringify([userId, { ...query, curId: undefined }, filters])
  const known = last?.load === load && last.asked === asked ? last.reply : undefined
  const loading = load(query, filters)
  const reply = await (known ? Promise.race([loading, pause(patienceMs)]) : loading)
  if (reply && !failed(reply)) last = { load, asked, reply }
  // Only the answers of a result stay as they were; those to a chapter may have changed since.
  return reply ?? (query.result_id ? known : withoutAnswers(known))
}

/** A question that has left its book must not be there again. */
export function forgetQuestion(id: number): void {
  if (last) last.reply.lists = last.reply.lists.filter(question => question.id !== id)
}

const withoutAnswers = (known?: LoadedQuestions) =>
  known && { ...known, lists: known.lists.map(question => ({ ...question, done_answer: undefined })) }
