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

/**
 * The questions of a book, page by page. As some are taken out on the way, the pages of the service move: the one where
 * the next questions now stand is asked for again, and what is known already is left out.
 */
export function bookEntries(ask: (page: number) => Promise<Reply<EntriesReply>>, limit: number) {
  const total = ref(0)
  const known = new Set<string>()
  /** Of the known ones so many stand in the service's book, at least. */
  let standing = 0
  let hasMore = true

  return {
    total,
    get hasMore() {
      return hasMore
    },

    /** Gives those that follow; none after the last. */
    async next(): Promise<Reply<QuestionItem[]>> {
      for (let page = Math.floor(standing / limit) + 1; hasMore; page++) {
        const reply = await ask(page)
        if (failed(reply)) return reply
        if (!known.size) total.value = reply.total_num
        hasMore = Number(reply.more) === 1
        const fresh = (reply.lists ?? []).filter(({ id }) => !known.has(String(id)))
        for (const { id } of fresh) known.add(String(id))
        standing += fresh.length
        if (fresh.length) return fresh
      }
      return []
    },

    /** One of them has left the book, or may have. */
    left: () => void (standing = Math.max(0, standing - 1)),
  }
}
