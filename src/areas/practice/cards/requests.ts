import { cm, type RequestOptions } from '@/request'
import type { Book } from '../books'
import type { CardMode } from '../card'
import { unfiltered, type Filters } from '../filterCache'
import type { CardReply } from '../types'

/** How long somebody waits for what the phone knows already. */
export const patienceMs = 3000

interface CardFields extends Filters {
  type: CardMode
  chapter_id?: string
  year?: string
}

/** Without filters all questions are asked for. */
export const loadCard = (
  { card, cardByYear, isPersonal, filters }: Book,
  { year, ...fields }: CardFields,
  options?: RequestOptions,
) =>
  cm<CardReply>(
    card.from,
    {
      // Right and wrong are told apart here, so the service is always asked for all.
      error: isPersonal ? undefined : 0,
      year: cardByYear ? year : undefined,
      ...unfiltered(filters),
      ...fields,
    },
    options,
  )
