import { cm, failed, type Reply, type RequestOptions } from '@/request'
import type { Book } from '../books'
import type { CardMode } from '../card'
import type { Filters } from '../filterCache'
import type { CardReply } from '../types'

/** How long somebody waits for what the phone knows already. */
export const patienceMs = 3000

/** What was answered to a true-or-false question may come as a number. */
export async function withTexts<Answer extends { lists: { done_answer?: string | number }[] }>(
  asked: Promise<Reply<Answer>>,
): Promise<Reply<Answer>> {
  const reply = await asked
  if (failed(reply)) return reply
  for (const question of reply?.lists ?? [])
    if (typeof question.done_answer === 'number') question.done_answer = String(question.done_answer)
  return reply
}

interface CardFields extends Filters {
  type: CardMode
  chapter_id?: string
  year?: string
}

/** Without filters all questions are asked for. */
export const loadCard = (
  { card, cardByYear, isPersonal, groups }: Book,
  { year, ...fields }: CardFields,
  options?: RequestOptions,
) =>
  withTexts(
    cm<CardReply>(
      card.from,
      {
        // Right and wrong are told apart here, so the service is always asked for all.
        error: isPersonal ? undefined : 0,
        year: cardByYear ? year : undefined,
        grasp: groups.includes('掌握') ? 0 : undefined,
        collect: groups.includes('收藏') ? 0 : undefined,
        ...fields,
      },
      options,
    ),
  )
