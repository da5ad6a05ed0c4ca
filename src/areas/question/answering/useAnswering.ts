import { computed, ref } from 'vue'
import { asksSomething, hideToast, modal, tell } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { session, whoIsHere } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { tellEnd, tellStop } from '../ends'
import { isChoice } from '../questionTypes'
import { prepareToAnswer, prepareToReview, resultText } from '../record'
import { useThreeSlots } from '../threeSlots'
import type { QuestionItem } from '../types'
import { useClock } from './clock'
import { waitForHandIn } from './handIns'
import type { Joined, Resumed, AnsweringParts } from './parts'
import { takeAnswers } from './takeAnswers'

/** How long the questions wait for earlier answers before they are shown without them. */
const earlierAnswersTimeoutMs = 1500
const noQuestions = '该试卷暂无试题,请等待老师上传试题'

/**
 * Shows questions one by one and takes the answers to them: every page that does so stands on this. What differs is
 * given to it as parts; how it looks is the page's.
 */
export function useAnswering<Info>(parts: AnsweringParts<Info>) {
  const { rule, keeper = {}, startId, isOpen } = parts
  const page = usePage()
  // The answers belong to the person who opened the page, even if they are signed out before it is left.
  const userId = session.user?.id
  const work = `${userId} ${parts.work}`
  const clock = useClock(page)
  const slots = useThreeSlots<QuestionItem>(isOpen ? tellStop : tellEnd, { isOpen })
  const answers = takeAnswers(parts, userId, {
    questions: () => slots.lists.value,
    seconds: () => clock.seconds.value,
    moveOn,
  })
  const { exams } = answers.given
  /** The work has arrived: there is nothing left to keep. */
  let isSettled = false

  const loaded = useLoaded(
    // Another page may still be handing in the same work, which changes the questions.
    async () => ((await waitForHandIn(work)) ? parts.load() : undefined),
    { leaveAfterMs: 2000 },
  )
  /** The questions are there, and earlier answers in them. */
  const isReady = ref(false)

  async function load(): Promise<boolean> {
    isReady.value = false
    const hasCome = await loaded.restart()
    const isEmpty = loaded.state.value === 'empty' // the service has answered, and there is no question
    if ((hasCome || isEmpty) && !page.closed) await open()
    return hasCome
  }

  async function open(): Promise<void> {
    const questions = loaded.data.value?.lists ?? []
    if (!questions.length) return leaveEmpty()
    prepare(questions)
    page.staysOffline = true
    slots.lists.value = questions
    takeTo(questions.findIndex(({ id }) => id === startId))
    resume(keeper.resume?.(questions))
    if (!answers.given.isEmpty || !keeper.catchUp) isReady.value = true
    else page.later(earlierAnswersTimeoutMs, () => (isReady.value = true))
    await catchUp()
    isReady.value = true
  }

  const prepare = rule ? prepareToAnswer : prepareToReview

  async function leaveEmpty(): Promise<void> {
    isReady.value = true
    await page.untilSeen()
    hideToast() // it would lie over the message
    await modal({ title: '温馨提示', content: parts.emptyText ?? noQuestions, showCancel: false })
    page.leaveLater(0)
  }

  function resume({ seconds, at, ...kept }: Resumed = { answers: [] }): void {
    answers.show(kept)
    answers.reopenDrafts(slots.lists.value)
    if (seconds !== undefined) clock.set(seconds)
    if (at !== undefined) takeTo(at)
  }

  /** What other phones have done since. */
  async function catchUp(): Promise<void> {
    const joined = await keeper.catchUp?.(slots.lists.value, clock.seconds.value)
    if (joined && !page.closed && !isSettled) join(joined)
  }

  function join({ moreSeconds, at, ...kept }: Joined): void {
    answers.show(kept)
    if (moreSeconds) clock.set(clock.seconds.value + moreSeconds)
    // Nobody is taken away from where they have begun, nor from under a sheet that is about this question.
    const isHeld = hasActed || page.popups.size > 0 || asksSomething()
    if (at === undefined || isHeld || slots.originIndex.value !== placedAt) return
    if (isReady.value && at !== placedAt) movedAt = performance.now()
    takeTo(at)
  }

  /** Where the page has taken the person by itself. */
  let placedAt = 0
  let hasActed = false
  function takeTo(index: number): void {
    slots.jumpTo(index)
    placedAt = slots.originIndex.value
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

  page.onHide(() => {
    if (!slots.current.value || isSettled) return
    answers.leave()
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
      answers.choose(question, index)
      if (question.chooes) tellResult(question)
    },

    /** The button under a question. Answers false when there is nothing to confirm. */
    confirm(question: QuestionItem): boolean {
      const isAnswered = answers.record(question)
      if (isAnswered) tellResult(question)
      return isAnswered
    },
    confirmAll: answers.confirmAll,
    count: answers.count,

    /** A question has left the list, and with it what was answered to it. */
    remove(question: QuestionItem): void {
      slots.remove(question)
      answers.takeBack(question)
    },

    /** Further questions of the list. */
    add(questions: QuestionItem[]): void {
      prepare(questions)
      slots.lists.value = [...slots.lists.value, ...questions]
    },

    write(question: QuestionItem, text: string): void {
      hasActed = true
      answers.write(question, text)
    },

    /** Has `send` hand the answers in, after those of other phones have joined them. */
    async handIn<Answer>(send: () => Promise<Reply<Answer>>): Promise<Reply<Answer>> {
      const isStillHere = whoIsHere()
      const sendAll = async (joined?: Joined) => {
        if (!isStillHere()) return undefined // it would count as the next person's
        if (joined) {
          join(joined)
          answers.confirmAll() // by now it is known which choices are too old
        }
        return send()
      }
      const all = { questions: slots.lists.value, exams, seconds: clock.seconds.value }
      const reply = await (keeper.handIn?.(sendAll, all) ?? sendAll())
      isSettled = !failed(reply)
      return reply
    },
  }

  function tellResult(question: QuestionItem): void {
    if (rule?.judges && isChoice(question)) tell(resultText(question))
  }

  function shownState() {
    const state = loaded.state.value
    return state === 'ready' || state === 'empty' ? 'loading' : state
  }
}

export type Answering<Info = unknown> = ReturnType<typeof useAnswering<Info>>
