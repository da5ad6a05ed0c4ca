import { computed, ref, watch } from 'vue'
import {
  answeredRight,
  forService,
  isGone,
  shapeOf,
  type CachedAnswer,
  type QuestionItem,
} from '@/areas/question'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, isDone } from '@/request'
import { changed } from '@/store/changes'
import { showWork } from '@/ui/atWork'
import { noReply } from '@/utils/texts'
import { answerInBook, entriesOf, takeOutOfBook } from '../requests'
import { useQuestions } from '../useQuestions'
import type { BookKind } from './books'
import { bookEntries } from './entries'

/** The questions of an older book: loaded as the person goes on, and taken out by hand or by right answers. */
export function useBook(kind: BookKind) {
  const { query } = usePage()
  const { course_id, chapter_id, type, title, titles = title } = query
  const year = kind.isShort ? undefined : (query.year ?? String(new Date().getFullYear()))
  const source = kind.sourceOf(query)
  const place = { course_id, chapter_id, type, year, ...kind.fields }
  const entries = bookEntries(async number => {
    const reply = await entriesOf(source.entries, { ...place, page: number })
    if (failed(reply) || !kind.isShort) return reply
    return { ...reply, more: 0, total_num: reply.lists.length }
  }, kind.limit)

  /** The switch 自动删除: a right answer takes its question out of the book. */
  const takesOutItself = ref(false)
  /** Questions that have left the book by a right answer. They stay in view, with their analysis. */
  const gone = new Set<QuestionItem>()

  const round = useQuestions({
    ...kind,
    tools: kind.tools.filter(tool => tool !== 'takeOut' || source.takeOut),
    open: () => ({
      work: `older book ${source.entries} ${chapter_id} ${type} ${year}`,
      async load() {
        const lists = await entries.next()
        return failed(lists) ? lists : { info: { chapter_name: titles }, lists }
      },
      keeper: { keep: answer => takesOutItself.value && void send(answer) },
      idsOf: ({ course_id, chapter_id, exam_id = 0 }) => ({ course_id, chapter_id, exam_id }),
      isOpen: true,
      emptyText: '暂无错题',
    }),
  })
  const { questions } = round
  const { lists, originIndex, current, changeItem, remove } = questions.slots

  async function send({ answer, exam_id: id }: CachedAnswer): Promise<void> {
    const question = current.value!
    const [sent] = forService([question], [{ id, answer }])
    const reply = await entries.takingOut(answerInBook({ ...sent!, year }, shapeOf(question) === 'text'))
    if (!isDone(reply)) return
    // Only the service knows whether a text was right.
    if (answeredRight(question)) gone.add(question)
    changed('questions')
  }

  let loading: Promise<boolean> | undefined
  /** Loads what follows, once at a time. Answers whether it came. */
  function more(): Promise<boolean> {
    loading ??= load().finally(() => (loading = undefined))
    return loading
  }
  async function load(): Promise<boolean> {
    const following = await entries.next()
    if (failed(following)) return false
    if (following.length) questions.add(following)
    return true
  }

  async function isInBook({ id }: QuestionItem): Promise<boolean> {
    const now = await entriesOf(source.entries, { ...place, page: 1, limit: lists.value.length })
    return failed(now) || now.lists.some(entry => entry.id === id)
  }

  let isTurned = false
  // A long way before the end, so that nobody waits for the next page; and again near it, as that page may get lost.
  watch(
    originIndex,
    (at, before) => {
      const goesOn = at > before || isTurned || kind.asksBothWays
      const isTime = String(at).includes('7') || at > lists.value.length - 4
      if (goesOn && isTime && entries.hasMore) void more()
    },
    { flush: 'sync' },
  )

  return {
    round,
    source,
    takesOutItself,
    /** Once all have come they are counted here: some may have left the book since the service did. */
    total: computed(() => (entries.hasMore ? entries.total.value : lists.value.length)),

    /** The arrows, and a finger that wants to go on from the last question that is loaded. */
    async turn(forward: boolean): Promise<void> {
      const at = originIndex.value
      if (forward && at === lists.value.length - 1 && entries.hasMore) {
        if (!(await showWork(more()))) return toast(noReply)
        if (originIndex.value !== at) return
      }
      isTurned = true
      changeItem(forward)
      isTurned = false
    },

    /** Answers whether the question has left the book. */
    async takeOut(question: QuestionItem): Promise<boolean> {
      const by = kind.takesOutByYear ? year : undefined
      if (!gone.has(question)) {
        const reply = await entries.takingOut(takeOutOfBook(source.takeOut!, question.id, by))
        if (!(await isGone(reply, () => isInBook(question)))) return false
      }
      entries.total.value--
      remove(question)
      changed('questions')
      toast('删除成功')
      if (!lists.value.length && entries.hasMore) void showWork(more())
      return true
    },
  }
}
