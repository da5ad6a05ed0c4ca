import { ref, shallowRef, type Ref } from 'vue'
import { tellFault } from '@/phone/faults'
import { toast } from '@/phone/overlays'
import { failed, isEmptyRecord, refusalIn, withLists, type Reply } from '@/request/reply'
import { latest } from '@/utils/latest'

/** "ready": there is a next page. "ended": there is none. */
type ListState = 'ready' | 'loading' | 'failed' | 'ended'

export interface PagedList<Row = unknown> {
  rows: Ref<readonly Row[]>
  state: Readonly<Ref<ListState>>
  /** Why the service has refused the last page, if it has said so. */
  refusal: Readonly<Ref<string>>
  /** Loads the next page, or the one that failed; does nothing while one is loading and after the last. */
  more(): Promise<void>
  /** Loads the same list anew, for example when it is pulled down: its rows stay until the new ones are there. */
  refresh(): Promise<void>
  /**
   * Loads all shown pages anew, because something in them has changed. Unlike `refresh`, nobody loses their place. A list
   * that was never asked for isn't loaded.
   */
  renew(): Promise<void>
  /** Begins another list, for example of another tab: the rows go at once, and late replies for them are ignored. */
  restart(): Promise<void>
}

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
 * `read` takes the rows out of a reply, and tells whether a further page exists. Where the service sends `null` for a
 * list, it gets an empty one. `before` are the rows of the pages before.
 */
export function usePagedList<Answer, Row>(
  load: (page: number) => Promise<Reply<Answer>>,
  read: (
    answer: Answer,
    page: number,
    before: readonly Row[],
  ) => { rows: readonly Row[]; more: boolean | number | undefined },
): PagedList<Row> {
  const rows = shallowRef<readonly Row[]>([])
  const state = ref<ListState>('ready')
  const refusal = ref('')
  /** How many pages are shown, and which one is asked for next. */
  let shown = 0
  let next = 1
  const ask = latest(load)

  async function show(first: number, last = first): Promise<void> {
    state.value = 'loading'
    next = first
    try {
      let listed = first === 1 ? [] : rows.value
      let page = first
      let hasMore = true
      for (; page <= last && hasMore; page++) {
        const answer = (await ask(page)) ?? undefined
        refusal.value = refusalIn(answer)
        if (failed(answer)) return
        const part = isEmptyRecord(answer) ? { rows: [], more: false } : read(withLists(answer), page, listed)
        listed = [...listed, ...part.rows]
        hasMore = Boolean(part.more)
      }
      rows.value = listed
      next = page
      shown = page - 1
      state.value = hasMore ? 'ready' : 'ended'
    } catch (error) {
      tellFault(error)
    } finally {
      if (state.value === 'loading') state.value = 'failed'
    }
  }

  return {
    rows,
    state,
    refusal,
    async more() {
      if (state.value === 'ready' || state.value === 'failed') await show(next)
    },
    refresh: () => show(1),
    async renew() {
      if (shown || state.value !== 'ready') await show(1, Math.max(1, shown))
    },
    restart() {
      rows.value = []
      shown = 0
      return show(1)
    },
  }
}

/** For the bottom of a page: loads more of its list, or says that there is nothing more. */
export function goOn({ state, more }: PagedList, end = '没有更多了'): void {
  if (state.value === 'ended') toast(end)
  else void more()
}
