import { ref, shallowRef } from 'vue'
import { failed, type Reply } from '@/request/reply'
import { latest } from '@/utils/latest'

/** "ready" for the next page, which "ended" means there is none of. */
export type ListState = 'ready' | 'loading' | 'failed' | 'ended'

/**
 * A list that is loaded page by page:
 *
 *     const articles = usePagedList(
 *       page => requests.articles({ page, cate_id: category.value }),
 *       reply => ({ rows: reply.list, more: reply.more }),
 *     )
 *     articles.restart()
 *     page.onReachBottom(articles.more)
 *
 * `read` takes the rows out of a reply, and tells whether a further page exists.
 */
export function usePagedList<Answer, Row>(
  load: (page: number) => Promise<Reply<Answer>>,
  read: (
    answer: Answer,
    page: number,
  ) => { rows: readonly Row[]; more: boolean | number | string | undefined },
) {
  const rows = shallowRef<readonly Row[]>([])
  const state = ref<ListState>('ready')
  let next = 1
  const ask = latest(load)

  async function show(page: number): Promise<void> {
    state.value = 'loading'
    try {
      const answer = await ask(page)
      if (failed(answer)) return
      const part = read(answer, page)
      rows.value = page === 1 ? part.rows : [...rows.value, ...part.rows]
      next = page + 1
      state.value = Number(part.more) > 0 ? 'ready' : 'ended'
    } finally {
      if (state.value === 'loading') state.value = 'failed'
    }
  }

  /** Loads the next page, or the one that failed; does nothing while one is loading and after the last. */
  async function more(): Promise<void> {
    if (state.value === 'ready' || state.value === 'failed') await show(next)
  }

  /** Loads the same list anew, for example when it is pulled down: its rows stay until the new ones are there. */
  function refresh(): Promise<void> {
    return show(1)
  }

  /** Begins another list, for example of another tab: the rows go at once, and late replies for them are ignored. */
  function restart(): Promise<void> {
    rows.value = []
    next = 1
    return show(1)
  }

  return { rows, state, more, refresh, restart }
}
