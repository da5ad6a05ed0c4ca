import { ref } from 'vue'
import type { QuestionItem } from '@/areas/question'
import { failed, type Reply } from '@/request'

export interface EntriesReply {
  lists: QuestionItem[]
  /** 1 when there are further pages. */
  more: number
  /** Of all pages. */
  total_num: number
}

/** Requests that may take a question out of a book, also those of pages that were left. */
const underWay = new Set<Promise<unknown>>()

/** To be waited for before a book is read: what is just leaving it would still be there. */
export const takenOut = () => Promise.all(underWay)

/**
 * Loads the questions of a book, page by page. When one is taken out, all that follow it move up, perhaps to a page
 * that was loaded before. So each time it is worked out on which page the next ones are, and those that came before are
 * left out.
 */
export function bookEntries(ask: (page: number) => Promise<Reply<EntriesReply>>, limit: number) {
  const total = ref(0)
  /** The ids of those that have come. */
  const loaded = new Set<number>()
  /** How many of them are still in the book, at least. */
  let remaining = 0
  const hasMore = ref(true)
  /** How many requests there have been that may take a question out. */
  let removals = 0

  /** Returns the questions that follow; none after the last. */
  async function next(): Promise<Reply<QuestionItem[]>> {
    while (underWay.size) await takenOut()
    const before = removals
    for (let page = Math.floor(remaining / limit) + 1; hasMore.value; page++) {
      const reply = await ask(page)
      if (failed(reply)) return reply
      // A question was taken out while this page was read: others may have moved away from it unseen.
      if (removals !== before) return next()
      if (!loaded.size) total.value = reply.total_num
      const fresh = (reply.lists ?? []).filter(({ id }) => !loaded.has(id))
      // A page that reaches beyond those that have come, and adds nothing, is the last, whatever the service says.
      hasMore.value = Boolean(reply.more) && (fresh.length > 0 || page * limit <= loaded.size)
      for (const { id } of fresh) loaded.add(id)
      remaining += fresh.length
      if (fresh.length) return fresh
    }
    return []
  }

  return {
    total,
    get hasMore() {
      return hasMore.value
    },
    next,

    /** Every request that may take a question out of the book goes through here. */
    async takingOut<Answer>(request: Promise<Answer>): Promise<Answer> {
      removals++
      remaining = Math.max(0, remaining - 1)
      underWay.add(request)
      try {
        return await request
      } finally {
        underWay.delete(request)
      }
    },
  }
}
