import { nextTick, ref, shallowRef } from 'vue'
import {
  prepareToAnswer,
  prepareToReview,
  reopenAnswer,
  restoreAnswers,
  showAnswers,
  tellEnd,
  useThreeSlots,
  type ExamAnswer,
  type QuestionItem,
} from '@/areas/question'
import { modal } from '@/phone/overlays'
import { goBack, usePage } from '@/phone/pages'
import { failed } from '@/request'
import { draft } from '@/store/drafts'
import { session } from '@/store/session'
import { sameId } from '@/utils/sameId'
import { chapterAnswers, onSheet, sheetQuestions } from '../answerCache'
import { chapterFilters } from '../filterCache'
import { useClock } from './clock'
import type { Player } from './players'
import type { Chapter } from './requests'

const noQuestions = '该试卷暂无试题,请等待老师上传试题'

/** The questions of a page: loads them, puts earlier answers back, and remembers where the person leaves. */
export function useQuestions(player: Player) {
  const page = usePage()
  const { curId, chapter_id } = page.query
  // The answers belong to who opened the page, even if the session ends before it is left.
  const userId = session.user?.id
  const filters = player.card && chapterFilters(player.card, userId, chapter_id ?? '')
  const sheet = player.card && sheetQuestions(userId)
  const answers = chapterAnswers(userId, player.section, chapter_id ?? null)
  /** A submit settles all that waited when the page opened, also what a filter hides. */
  const waiting = [...(answers.entry?.lists ?? []), ...(answers.entry?.temporaryLists ?? [])]
  /** What is typed and not confirmed yet is no answer. */
  const draftOf = ({ id }: QuestionItem) => draft(`${player.section} ${chapter_id} ${id}`, userId)

  const clock = useClock(page)
  const chapter = shallowRef<Chapter>()
  const loading = ref(true)
  const hasFailed = ref(false)
  const slots = useThreeSlots<QuestionItem>(tellEnd)
  /** Every answer in the order given, earlier ones first. It only grows; of two to one question the later counts. */
  const exams: ExamAnswer[] = []

  const open: Record<Player['form'], (questions: QuestionItem[]) => void> = {
    practice: resume,
    exam(questions) {
      resume(questions)
      if (!player.startsAfresh && answers.entry) clock.set(answers.entry.time ?? 0)
    },
    memorise(questions) {
      prepareToReview(questions)
      showAnswers(questions, answers.entry?.lists ?? [])
    },
    analysis: prepareToReview,
  }

  function resume(questions: QuestionItem[]): void {
    prepareToAnswer(questions)
    if (player.startsAfresh) return
    exams.push(...restoreAnswers(questions, answers.answers, { shortAnswers: !player.choicesOnly }))
    if (player.choicesOnly) return
    for (const question of questions) {
      const text = question.type === 5 && draftOf(question).value
      if (text) reopenAnswer(question, text)
    }
  }

  async function load(): Promise<void> {
    loading.value = true
    hasFailed.value = false
    const reply = await player.load(page.query, filters?.fields ?? {})
    if (page.closed) return
    if (failed(reply) || !reply) {
      hasFailed.value = true
      if (Number(reply?.code) === 0) page.leaveLater(2000)
      return
    }
    chapter.value = reply.chapter
    const questions = onSheet(reply.lists, sheet)
    if (!questions.length) return leaveEmpty((!reply.lists.length && player.emptyText) || noQuestions)
    open[player.form](questions)
    slots.lists.value = questions
    slots.jumpTo(questions.findIndex(({ id }) => sameId(id, curId ?? '')))
    if (reply.chapter) page.title.value = reply.chapter.name

    if (player.form === 'analysis' || player.startsAfresh) page.later(1500, () => (loading.value = false))
    else void nextTick(() => (loading.value = false))
  }

  async function leaveEmpty(content: string): Promise<void> {
    loading.value = false
    await modal({ title: '温馨提示', content, showCancel: false })
    if (page.onTop) goBack()
  }

  /** Not only on leaving: an app in the background may never be seen again. */
  const stopRemembering = page.onHide(() => {
    const question = slots.current.value
    if (question && player.form !== 'analysis')
      answers.stopAt(question.id, player.form === 'exam' ? clock.seconds.value : undefined)
  })
  // Who has seen the analysis is done with the exam: the next one begins without answers.
  page.onUnload(() => {
    const question = slots.current.value
    if (question && player.form === 'analysis') answers.restart(question.id)
  })

  void load()

  return {
    slots,
    chapter,
    loading,
    hasFailed,
    exams,
    clock,
    answers,
    draftOf,
    load,

    /** What the person chose on the card for questions answered rightly. */
    auto_del: (filters?.selected('消错') ?? 0) as 0 | 1,

    /** To be called when the answers are sent; what it gives back, when they have arrived. */
    handOver(): () => void {
      const sent = [...waiting, ...exams.map(({ id, answer }) => ({ exam_id: id, answer }))]
      return () => {
        stopRemembering()
        if (!player.startsAfresh) answers.settle(sent)
      }
    },
  }
}

export type Questions = ReturnType<typeof useQuestions>
