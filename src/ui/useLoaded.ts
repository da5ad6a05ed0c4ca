import { computed, ref, shallowRef, type Ref } from 'vue'
import { tellFault } from '@/phone/faults'
import { usePage } from '@/phone/pages'
import { failed, isEmptyRecord, isNothing, refusalIn, type Reply } from '@/request/reply'
import { latest } from '@/utils/latest'

/** "refused" when there is no sense in trying again: the page leaves by itself. */
type LoadedState = 'loading' | 'ready' | 'empty' | 'failed' | 'refused'

export interface Loaded<Answer = unknown> {
  /** What came last. It stays while it is loaded anew, and when that fails. */
  data: Readonly<Ref<Answer | undefined>>
  state: Readonly<Ref<LoadedState>>
  /** Why the service has refused the last load, if it has said so. */
  refusal: Readonly<Ref<string>>
  /** Also while something older is still shown. */
  isLoading: Readonly<Ref<boolean>>
  /** Loads, or loads the same anew. Answers whether it has come. An overtaken call answers together with the newest. */
  load(): Promise<boolean>
  /** Loads something else, for example for another subject. The old content is removed at once. */
  restart(): Promise<boolean>
}

interface Options<Answer> {
  /** Called with each reply, for pages that keep parts of it elsewhere. */
  show?: (answer: Answer) => void
  /** Closes the page after a refusal, as there is nothing to see on it. */
  leaveAfterMs?: number
  /** What is asked for is itself a list. Otherwise `[]` says that there is nothing. */
  isList?: boolean
}

/**
 * What a page asks the service for in one piece. Lists that come page by page have `usePagedList`.
 *
 *     const card = useLoaded(() => requests.card(id))
 *     void card.load()
 *
 *     <CardSheet v-if="data" :data />
 *     <LoadState :of="card" empty="暂无题目" />
 *
 * Only the newest call counts. A reply with an empty `list` or `lists` is "empty". What has gone, such as a course that is
 * no longer sold, is "empty" without any data.
 */
export function useLoaded<Answer>(
  ask: () => Promise<Reply<Answer>>,
  { show, leaveAfterMs, isList }: Options<Answer> = {},
): Loaded<Answer> {
  const page = leaveAfterMs === undefined ? undefined : usePage()
  const data = shallowRef<Answer>()
  const isLoading = ref(false)
  const outcome = ref<LoadedState>('loading')
  const refusal = ref('')
  const newest = latest(ask)
  /** All who wait for a load. An overtaken one never ends by itself, and their buttons would stay busy for ever. */
  const waiting: ((hasCome: boolean) => void)[] = []

  function load(): Promise<boolean> {
    void loadNewest().then(hasCome => waiting.splice(0).forEach(tell => tell(hasCome)))
    return new Promise(tell => waiting.push(tell))
  }

  async function loadNewest(): Promise<boolean> {
    isLoading.value = true
    // When loading anew fails, what is shown stays.
    if (data.value === undefined) outcome.value = 'failed'
    const before = data.value
    try {
      const reply = (await newest()) ?? undefined // `null` counts as no reply
      refusal.value = refusalIn(reply)
      if (failed(reply)) {
        if (page && before === undefined && refusal.value) {
          outcome.value = 'refused'
          page.leaveLater(leaveAfterMs!)
        }
        return false
      }
      if (!isList && isGone(reply)) {
        data.value = undefined
        outcome.value = 'empty'
        return false
      }
      data.value = reply
      show?.(data.value)
      outcome.value = listsIn(data.value).some(isEmptyRecord) ? 'empty' : 'ready'
      return true
    } catch (error) {
      // A reply that can't be read counts as none.
      tellFault(error)
      data.value = before
      return false
    } finally {
      isLoading.value = false
    }
  }

  return {
    data,
    state: computed(() => (isLoading.value && data.value === undefined ? 'loading' : outcome.value)),
    refusal,
    isLoading,
    load,
    restart() {
      data.value = undefined
      return load()
    },
  }
}

const listsIn = (answer: unknown) => {
  const { list, lists } = Object(answer) as Record<string, unknown>
  return [answer, list, lists].filter(part => Array.isArray(part))
}

/** The service says `[]` for it, or tells nothing about it in `info`. What has rows is there all the same. */
const isGone = (answer: unknown) =>
  isEmptyRecord(answer) ||
  (isNothing((Object(answer) as { info?: unknown }).info) && !listsIn(answer).some(list => list.length))
