import { ref, shallowRef, type Ref } from 'vue'
import { tellFault } from '@/phone/faults'
import { toast } from '@/phone/overlays'
import { failed, isEmptyRecord, refusalIn, type Reply } from '@/request/reply'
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

export interface EditableList<Row> extends PagedList<Row> {
  /** Takes out what was deleted. The rows after it move up to the shown pages, which are loaded anew. */
  remove(isGone: (row: Row) => boolean): Promise<void>
}

/** A reply whose list is there, whether or not the service has sent it. */
type Listing<Answer> = Answer & Required<Pick<Answer, keyof Answer & ('list' | 'lists')>>

/** Takes the rows out of a reply, and tells whether a further page exists. */
export type ReadPage<Answer, Row> = (
  answer: Listing<Answer>,
  page: number,
) => { rows: readonly Row[]; more: boolean | number | undefined }

/** For lists whose rows have an `id` of their own: no other row has it. */
export const byId = ({ id }: { id: number | string }) => id

/**
 * A list that is loaded page by page:
 *
 *     const articles = usePagedList(
 *       page => requests.articles({ page, cate_id: category.value }),
 *       reply => ({ rows: reply.list, more: reply.more }),
 *       byId,
 *     )
 *     articles.restart()
 *     page.onReachBottom(articles.more)
 *
 * Where the service sends no list, there is an empty one. A page that adds nothing is the last one, whatever the service
 * says.
 *
 * While somebody reads, new rows at the top move the others to the next page, which repeats them. With `idOf`, such as
 * `byId`, they are shown once.
 */
export function usePagedList<Answer, Row>(
  load: (page: number) => Promise<Reply<Answer>>,
  read: ReadPage<Answer, Row>,
  idOf?: (row: Row) => number | string | undefined,
): EditableList<Row> {
  const rows = shallowRef<readonly Row[]>([])
  const state = ref<ListState>('ready')
  const refusal = ref('')
  /** How many pages are shown, and which ones were asked for last. */
  let shown = 0
  let asked: [first: number, last: number] = [1, 1]
  const ask = latest(load)
  const nameOf = (row: Row) => {
    const id = idOf?.(row) ?? ''
    return id === '' ? row : id
  }

  /** Those of `some` that `listed` doesn't have yet. */
  function added(listed: readonly Row[], some: readonly Row[]): Row[] {
    const names = new Set(listed.map(nameOf))
    return some.filter(row => !names.has(nameOf(row)) && names.add(nameOf(row)))
  }

  async function pageAt(number: number) {
    const answer = (await ask(number)) ?? undefined
    refusal.value = refusalIn(answer)
    if (failed(answer)) return undefined
    return isEmptyRecord(answer)
      ? { rows: [], more: false }
      : read({ list: [], lists: [], ...answer } as Listing<Answer>, number)
  }

  async function show(first: number, last = first): Promise<void> {
    state.value = 'loading'
    asked = [first, last]
    try {
      let listed: readonly Row[] = []
      let page = first
      let hasMore = true
      for (; page <= last && hasMore; page++) {
        const part = await pageAt(page)
        if (!part) return
        // A further page is added to what is there by now: something may have been written or deleted meanwhile.
        if (first > 1) listed = rows.value
        const fresh = added(listed, part.rows)
        listed = [...listed, ...fresh]
        hasMore = Boolean(part.more) && fresh.length > 0
      }
      rows.value = listed
      shown = page - 1
      state.value = hasMore ? 'ready' : 'ended'
    } catch (error) {
      tellFault(error)
    } finally {
      if (state.value === 'loading') state.value = 'failed'
    }
  }

  async function renew(): Promise<void> {
    // A page that is on its way, or was lost, is loaded with the others: nobody would ask for it again.
    const last = state.value === 'loading' || state.value === 'failed' ? asked[1] : 1
    if (shown || state.value !== 'ready') await show(1, Math.max(shown, last))
  }

  return {
    rows,
    state,
    refusal,
    async more() {
      if (state.value === 'ready') await show(shown + 1)
      else if (state.value === 'failed') await show(...asked)
    },
    refresh: () => show(1),
    renew,
    restart() {
      rows.value = []
      shown = 0
      return show(1)
    },
    remove(isGone) {
      rows.value = rows.value.filter(row => !isGone(row))
      return renew()
    },
  }
}

/** For the bottom of a page: loads more of its list, or says that there is nothing more. */
export function goOn({ state, more }: PagedList, end = '没有更多了'): void {
  if (state.value === 'ended') toast(end)
  else void more()
}
