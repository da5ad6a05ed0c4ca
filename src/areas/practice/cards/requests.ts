import { cm, isEmptyRecord, type Reply, type RequestOptions } from '@/request'
import type { Book } from '../books'
import type { CardMode } from '../card'
import { unfiltered, type Filters } from '../filterCache'
import type { CardReply } from '../types'

/** How long somebody waits for what the phone knows already. */
export const patienceMs = 3000

interface CardFields extends Filters {
  type: CardMode
  chapter_id?: number
  year?: string
}

/** Without filters all questions are asked for. */
export async function loadCard(
  { card, cardByYear, isPersonal, filters }: Book,
  { year, ...fields }: CardFields,
  options?: RequestOptions,
): Promise<Reply<CardReply>> {
  const sent = {
    // Right and wrong are told apart here, so the service is always asked for all.
    error: isPersonal ? undefined : 0,
    year: cardByYear ? year : undefined,
    ...unfiltered(filters),
    ...fields,
  }
  const reply = await cm<CardReply>(card.from, sent, options)
  return isEmptyRecord(reply) ? { lists: [], result_id: '' } : reply
}
