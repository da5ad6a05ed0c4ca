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
  /** What may take one of them out just now, and how often there was anything like that. */
  const underWay = new Set<Promise<unknown>>()
  let moves = 0

  /** Gives those that follow; none after the last. */
  async function next(): Promise<Reply<QuestionItem[]>> {
    while (underWay.size) await Promise.all(underWay)
    const before = moves
    for (let page = Math.floor(standing / limit) + 1; hasMore; page++) {
      const reply = await ask(page)
      if (failed(reply)) return reply
      // Nobody knows what stood on the page when it was read.
      if (moves !== before) return next()
      if (!known.size) total.value = reply.total_num
      hasMore = reply.more === 1
      const fresh = (reply.lists ?? []).filter(({ id }) => !known.has(String(id)))
      for (const { id } of fresh) known.add(String(id))
      standing += fresh.length
      if (fresh.length) return fresh
    }
    return []
  }

  return {
    total,
    get hasMore() {
      return hasMore
    },
    next,

    /** To be given every request that may take one of them out of the book, whatever comes of it. */
    async moving<Answer>(request: Promise<Answer>): Promise<Answer> {
      moves++
      standing = Math.max(0, standing - 1)
      underWay.add(request)
      try {
        return await request
      } finally {
        underWay.delete(request)
      }
    },
  }
}
