import { computed, shallowRef } from 'vue'
import { answerDrafts } from '@/areas/question'
import { modal } from '@/phone/overlays'
import { navigateTo, preload, usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { catchUp } from '@/store/changes'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { idOf } from '@/utils/idOf'
import type { AnswerSection } from '../answerRecord'
import { chapterAnswers, workOn } from '../chapterAnswers'
import { keepSheetQuestions } from '../sheetQuestions'
import type { Book } from '../books'
import { layAnswers, mergeList, pageOf, redo, screened, type CardMode, type CardQuestion } from '../card'
import { chapterFilters, type FilterName } from '../filterCache'
import type { CardReply } from '../types'
import { loadCard, patienceMs } from './requests'

/** The questions on the card, with the answers of the service and of this phone. */
export interface Sheet {
  lists: CardQuestion[]
  /** Those of `lists` that the filter for right and wrong leaves. */
  drawn: CardQuestion[]
  mode: CardMode
  isJudged: boolean
  /** The question to continue at; 0 for none. */
  curId: number
  result_id: CardReply['result_id']
}

/** What came for the filters that were chosen. */
interface Listed {
  asked: string
  mode: CardMode
  /** Missing without a network. */
  reply?: CardReply
}

const askToRedo = (mode: CardMode) =>
  modal({
    title: '重做',
    content: `${mode === 2 ? '本次考试已作答的题目' : '这些题目的作答还没有交卷，'}将全部清空，是否重做？`,
    accent: 'cancel',
  })

/** The question card of one chapter: what it shows, and what a person can do with it. */
export function useCard(book: Book) {
  const page = usePage()
  const { theYear: year } = page.query
  const chapterId = idOf(page.query.id) ?? 0
  const userId = session.user?.id
  const filters = chapterFilters(book.filters, userId, chapterId)
  const answersIn = (section: AnswerSection) =>
    chapterAnswers(userId, section, chapterId, book.byYear ? year : undefined)
  const practice = answersIn(book.practice.section)
  const exam = answersIn(book.exam.section)
  const answersOf = (mode: CardMode) => (mode === 2 ? exam : practice)

  const groups = shallowRef(filters.open())
  const sheet = shallowRef<Sheet>()

  function show(changed: Omit<Sheet, 'curId'>): void {
    sheet.value = { ...changed, curId: answersOf(changed.mode).entry?.curId ?? 0 }
  }

  /** Filters by right and wrong. What is answered later doesn't move a question away until the card loads again. */
  function screen(changed: Omit<Sheet, 'curId' | 'drawn'>): void {
    const { lists, isJudged } = changed
    show({ ...changed, drawn: screened(lists, filters.selected('错题') ?? 0, isJudged) })
  }

  /** Shows what was answered on this phone since. */
  function follow(): void {
    if (!sheet.value) return
    const { lists, mode, isJudged } = sheet.value
    layAnswers(book, lists, answersOf(mode), isJudged)
    show(sheet.value)
  }

  /** What the sheet was asked for with. */
  let shownFor = ''
  /** It is shown because there was no newer one. */
  let isOld = false

  async function ask(): Promise<Reply<Listed>> {
    groups.value = filters.open()
    isOld = false
    const mode = ((filters.selected('模式') ?? 0) + 1) as CardMode
    const fields = { ...filters.fields, type: mode, chapter_id: chapterId, year }
    const asked = JSON.stringify(fields)
    /** Without a network people go on with the sheet they have. Only the service knows how an exam has ended. */
    const canGoOn = () => shownFor === asked && (mode !== 2 || Boolean(exam.entry))
    const reply = (await loadCard(book, fields, canGoOn() ? { timeoutMs: patienceMs } : {})) ?? undefined
    if (!reply && canGoOn()) return { asked, mode }
    return failed(reply) ? reply : { asked, mode, reply }
  }

  const loaded = useLoaded(ask, {
    show({ asked, mode, reply }) {
      // A list that is out of date must not replace newer answers on this phone.
      if (page.closed || isBehind()) return
      isOld = !reply
      if (!reply) return follow()
      shownFor = asked
      page.staysOffline = true
      const isJudged = mergeList(book, mode, reply, answersOf(mode))
      screen({ ...reply, mode, isJudged })
    },
  })
  const load = () => void loaded.restart()

  const shown = computed(() => (loaded.state.value === 'failed' ? undefined : sheet.value))
  /** Whether starting over costs answers that are nowhere else: those given here and not handed in. */
  function losesAnswers({ mode, drawn }: Sheet): boolean {
    const ids = new Set(drawn.map(({ id }) => id))
    const given = answersOf(mode).entry?.lists.filter(({ answer }) => answer) ?? []
    return given.some(({ exam_id }) => mode === 2 || ids.has(exam_id))
  }

  const isBehind = catchUp(['questions'], load)
  load()
  void preload([book.practice.route]) // its component serves the other pages of the book as well
  page.onShow(() => {
    if (isOld) load()
    else if (!loaded.isLoading.value) follow()
  })

  return {
    groups,
    sheet: shown,
    loaded,

    /** Answers that are only shown can't be started over. */
    canRedo: computed(() =>
      groups.value.every(({ children }) => children.find(({ isSelect }) => isSelect)?.name !== '背题'),
    ),

    select(name: FilterName, choice: number): void {
      filters.select(name, choice)
      groups.value = filters.open()
      if (name === '消错') return // for the practice page
      if (name !== '错题') load()
      else if (sheet.value) screen(sheet.value)
    },

    async redo(): Promise<void> {
      /** The person means the list on the screen: while another one is on its way, there is none. */
      const listed = () => (loaded.isLoading.value ? undefined : shown.value?.lists)
      const asked = listed()
      if (!asked) return
      const { mode, lists, drawn } = sheet.value!
      // The button stands beside the filters: one wrong tap would cost an hour's work.
      if (losesAnswers(sheet.value!) && !(await askToRedo(mode))) return
      if (listed() !== asked) return
      const { section } = mode === 2 ? book.exam : book.practice
      const work = workOn(section, chapterId, book.byYear ? year : undefined)
      // Choices that were never confirmed would be handed in with the next answers.
      answerDrafts(work, userId).forget(mode === 2 ? lists : drawn)
      redo(mode, lists, drawn, answersOf(mode))
      show({ ...sheet.value!, isJudged: mode !== 2 })
    },

    open(id: number): void {
      const { drawn, mode, isJudged, result_id } = sheet.value!
      keepSheetQuestions(
        userId,
        drawn.map(question => question.id),
      )
      navigateTo(pageOf(book, mode, isJudged), {
        curId: id,
        chapter_id: chapterId,
        result_id: mode === 2 && isJudged ? result_id : undefined,
        year: book.byYear ? year : undefined,
      })
    },
  }
}
