import { computed, reactive, ref } from 'vue'
import { hideToast, modal } from '@/phone/overlays'
import { goBack, usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { sameId } from '@/utils/sameId'
import { tellEnd, tellStop } from '../ends'
import {
  chooseAgain,
  chosenIn,
  confirmAnswer,
  isBegun,
  prepareToAnswer,
  prepareToReview,
  reopenAnswer,
  showAnswers,
  tapOption,
} from '../record'
import { useThreeSlots } from '../threeSlots'
import type { CachedAnswer, QuestionItem } from '../types'
import { answerDraft, withDraft } from './answerDraft'
import { useClock } from './clock'
import { givenAnswers } from './given'
import { handedIn } from './handIns'
import type { Joined, Resumed, SessionParts } from './parts'
import { isToConfirm } from './rules'

/** How long the questions wait for earlier answers before they are shown without them. */
const earlierAnswersTimeoutMs = 1500
const noQuestions = '该试卷暂无试题,请等待老师上传试题'

/**
 * Shows questions one by one and takes the answers to them: the one session of every page that does so. What differs
 * is given to it as parts; how it looks is the page's.
 */
export function useSession<Info>(parts: SessionParts<Info>) {
  const { rule, keeper = {}, startId, choicesOnly, isOpen } = parts
  const page = usePage()
  // The answers belong to who opened the page, even if the session ends before it is left.
  const userId = session.user?.id
  const work = `${userId} ${parts.work}`
  const clock = useClock(page)
  const slots = useThreeSlots<QuestionItem>(isOpen ? tellStop : tellEnd, { isOpen })
  const given = givenAnswers()
  const { exams } = given
  /** The work has arrived: there is nothing left to keep. */
  let isSettled = false
  /** What is chosen or typed and not confirmed yet is no answer. */
  const draftOf = ({ id }: QuestionItem) => answerDraft(parts.work, id, userId)
  function keepDraft(question: QuestionItem, text: string): void {
    const kept = draftOf(question)
    if (kept.value !== text) kept.value = text
  }
  /** Where answers end with their page, so does what is only chosen. */
  const keepsChoices = Boolean(keeper.resume && keeper.keep)

  const loaded = useLoaded(
    async () => {
      // What is on its way from another page changes what there is to show.
      return (await handedIn(work)) ? parts.load() : undefined
    },
    { leaveAfterMs: 2000 },
  )
  /** The questions are there, and earlier answers in them. */
  const isReady = ref(false)

  async function load(): Promise<boolean> {
    isReady.value = false
    const hasCome = await loaded.restart()
    if (hasCome && !page.closed) await open()
    return hasCome
  }

  async function open(): Promise<void> {
    const questions = loaded.data.value?.lists ?? []
    if (!questions.length) return leaveEmpty()
    prepare(questions)
    page.staysOffline = true
    slots.lists.value = questions
    takeTo(questions.findIndex(({ id }) => sameId(id, startId ?? '')))
    resume(keeper.resume?.(questions))
    if (!given.isEmpty || !keeper.catchUp) isReady.value = true
    else page.later(earlierAnswersTimeoutMs, () => (isReady.value = true))
    await catchUp()
    isReady.value = true
  }

  const prepare = rule ? prepareToAnswer : prepareToReview

  async function leaveEmpty(): Promise<void> {
    isReady.value = true
    hideToast() // it would lie over the message
    await modal({ title: '温馨提示', content: parts.emptyText ?? noQuestions, showCancel: false })
    if (page.onTop) goBack()
  }

  function resume({ answers = [], unseen = [], seconds, at, isKnown }: Partial<Resumed> = {}): void {
    show(answers, isKnown)
    reopenDrafts(slots.lists.value)
    exams.unshift(...unseen.map(({ exam_id: id, answer }) => ({ id, answer })))
    if (seconds !== undefined) clock.set(seconds)
    if (at !== undefined) takeTo(at)
  }

  /** What other phones have done since. */
  async function catchUp(): Promise<void> {
    const joined = await keeper.catchUp?.(slots.lists.value, clock.seconds.value)
    if (joined && !page.closed && !isSettled) join(joined)
  }

  function join({ answers, moreSeconds, at, isKnown }: Joined): void {
    show(answers, isKnown)
    if (moreSeconds) clock.set(clock.seconds.value + moreSeconds)
    // Nobody is taken away from where they have begun.
    if (at === undefined || hasActed || slots.originIndex.value !== placedAt) return
    if (isReady.value && at !== placedAt) movedAt = performance.now()
    takeTo(at)
  }

  /** The question that the person was put before. */
  let placedAt = 0
  let hasActed = false
  function takeTo(index: number): void {
    slots.jumpTo(index)
    placedAt = slots.originIndex.value
  }

  function show(answers: readonly CachedAnswer[], isKnown?: boolean): void {
    const questions = slots.lists.value
    if (rule) reopenDrafts(given.follow(questions, answers, { isKnown, choicesOnly }))
    else showAnswers(questions, answers)
  }

  function reopenDrafts(questions: readonly QuestionItem[]): void {
    if (!rule) return
    for (const question of withDraft(parts.work, questions, userId)) {
      const { chooes, type } = question
      const text = draftOf(question).value
      if (type !== 5) {
        if (!rule.judges || !chooes) chooseAgain(question, text)
        else keepDraft(question, '') // it was answered on another phone since
      } else if (!choicesOnly) {
        reopenAnswer(question, text)
        // Where nothing is judged, what was confirmed before still counts.
        if (!rule.judges) question.chooes = chooes
      }
    }
  }

  let movedAt = -Infinity
  function moveOn(from: QuestionItem): void {
    if (slots.originIndex.value === slots.lists.value.length - 1) return
    page.later(200, () => {
      if (slots.current.value !== from) return // the person was quicker
      slots.changeItem(true)
      if (slots.current.value !== from) movedAt = performance.now()
    })
  }

  /** Records what is chosen or written. Answers false when there is nothing. */
  function record(question: QuestionItem, leadsOn = rule?.movesOn): boolean {
    const answer = confirmAnswer(question, rule?.takesNothing)
    if (answer === undefined) return false
    const isFirst = given.add(question.id, answer)
    keeper.keep?.({ answer, exam_id: question.id }, clock.seconds.value)
    keepDraft(question, '')
    if (question.type !== 5 && isFirst && leadsOn) moveOn(question)
    return true
  }

  /** Nothing is chosen or written any more where something was: what was recorded of it doesn't count. */
  function takeBack(question: QuestionItem): void {
    keepDraft(question, '')
    Object.assign(question, { chooes: false, answerResult: '' })
    if (given.takeBack(question.id)) keeper.takeBack?.(question.id, clock.seconds.value)
  }

  /** What was judged stays as it was. */
  const isTakenBack = (question: QuestionItem) =>
    !rule?.judges && !isBegun(question) && !(rule?.takesNothing && question.type === 2)

  /** Chosen or written, and still waiting for its button. */
  function isUnconfirmed(question: QuestionItem): boolean {
    const { type, myAnswer = '', answerResult } = question
    if (type === 5) return !choicesOnly && Boolean(myAnswer.trim()) && myAnswer !== answerResult
    return isToConfirm(question, rule!) && isBegun(question)
  }
  const unconfirmed = () => (rule ? slots.lists.value.filter(isUnconfirmed) : [])

  /** Everything that stands chosen or written becomes an answer, also what was not confirmed one by one. */
  function confirmAll(): void {
    for (const question of unconfirmed()) record(reactive(question), false)
  }

  page.onHide(() => {
    if (!slots.current.value || isSettled) return
    // Where nothing is judged, it needs no button: the answer card and other phones are to know of it.
    if (rule && !rule.judges) {
      const texts = unconfirmed().filter(({ type }) => type === 5)
      confirmAll()
      for (const question of texts) reactive(question).edit = true // who comes back writes on
    }
    keeper.pause?.(slots.current.value, clock.seconds.value)
  })
  page.onReturn(() => {
    if (isReady.value) void catchUp()
  })
  page.onUnload(() => {
    if (!isSettled) keeper.close?.(slots.current.value, clock.seconds.value)
  })

  void load()

  return {
    rule,
    slots,
    clock,
    exams,
    work,
    load,
    /** What the service says of the questions as a whole. */
    info: computed(() => loaded.data.value?.info),
    /** For `LoadState`: covers the page until the questions can be answered. */
    loading: { ...loaded, load, state: computed(() => (isReady.value ? 'ready' : shownState())) },

    /** A tap on an option. */
    choose(question: QuestionItem, index: number): void {
      if (!rule || (rule.judges && question.chooes)) return
      // The second half of a double tap was not meant for the next question.
      if (performance.now() - movedAt < 300) return
      hasActed = true
      tapOption(question, index, rule.takesOne)
      if (isTakenBack(question)) takeBack(question)
      else if (rule.onTap.includes(question.type)) record(question)
      else if (keepsChoices) keepDraft(question, chosenIn(question))
    },

    /** The button under a question. */
    confirm: (question: QuestionItem) => record(question),

    confirmAll,

    /** To how many questions there is an answer to hand in. */
    count: () => new Set([...exams, ...unconfirmed()].map(({ id }) => String(id))).size,

    /** A question has left the list, and with it what was answered to it. */
    remove(question: QuestionItem): void {
      slots.remove(question)
      takeBack(question)
    },

    /** Further questions of the list. */
    add(questions: QuestionItem[]): void {
      prepare(questions)
      slots.lists.value = [...slots.lists.value, ...questions]
    },

    write(question: QuestionItem, text: string): void {
      hasActed = true
      question.myAnswer = text
      if (isTakenBack(question)) takeBack(question)
      // What is confirmed already waits for nothing.
      else keepDraft(question, text === question.answerResult ? '' : text)
    },

    /** Has `send` hand the answers in, after those of other phones have joined them. */
    async handIn<Answer>(send: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
      const sendAll = (joined?: Joined) => {
        if (joined) join(joined)
        return send()
      }
      const all = { questions: slots.lists.value, exams, seconds: clock.seconds.value }
      const reply = await (keeper.handIn?.(sendAll, all) ?? sendAll())
      isSettled = !failed(reply)
      return reply
    },
  }

  function shownState() {
    const state = loaded.state.value
    return state === 'ready' || state === 'empty' ? 'loading' : state
  }
}

export type Session<Info = unknown> = ReturnType<typeof useSession<Info>>
