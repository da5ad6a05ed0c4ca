import { computed, ref, watch } from 'vue'
import { rules, useHandIn, useAnswering, type QuestionItem } from '@/areas/question'
import { modal, toast } from '@/phone/overlays'
import { redirectTo, usePage } from '@/phone/pages'
import { failed } from '@/request'
import { session } from '@/store/session'
import { growingWait } from '@/utils/growingWait'
import { idsIn } from '@/utils/idOf'
import { once } from '@/utils/once'
import { ticket, type CandidateTicket } from '../entry/ticket'
import * as requests from '../requests'
import { examDelivery } from './delivery'
import { examKeeper } from './keeper'
import { readPaper, wayTo, type ExamQuestion, type Paper } from './paper'

const tell = (content: string) =>
  void modal({ title: '提示', content, showCancel: false, confirmText: '知道了' })

const ways = {
  closed: '题型间不可回退，请继续做完本部分试题',
  skips: '不能跳题型作答，请按题型顺序作答！',
}

/** A mock exam that is sat: `useAnswering` with a clock, and with gates between the parts of its paper. */
export function useExam() {
  const page = usePage()
  const { type } = page.query
  const { id = 0, month_id } = idsIn(page.query)
  const username = session.user?.nickname
  const candidate = ref<CandidateTicket>(ticket.value ?? { kaohao: '' })
  /** The same paper may be sat as one of its set, and in monthly exams. */
  const exam = month_id ? `${id} ${month_id}` : String(id)
  const delivery = examDelivery(id, type, month_id)
  const kept = examKeeper(exam, id, candidate, delivery)

  const questions = useAnswering<Paper>({
    work: `mock exam ${exam}`,
    async load() {
      const reply = await requests.examPaper(id, type)
      if (failed(reply)) return reply
      const paper = readPaper(reply)
      kept.begin(paper.info)
      return paper
    },
    rule: { ...rules.changeable, takesNothing: true },
    keeper: kept.keeper,
    isOpen: true,
  })
  const { slots, clock, info, loading } = questions
  const lists = computed(() => slots.lists.value as readonly ExamQuestion[])

  /** The share of the paper that is answered, in per cent. */
  const share = computed(() => (info.value ? (kept.answered.value / info.value.count) * 100 : 0))
  watch(
    () => share.value === 100,
    isWhole => {
      // Not while a dialog is open, as the person is handing in; nor when they leave, which records the last text.
      if (isWhole && page.seen && !page.popups.size)
        tell('本题已经是试卷的最后一题，如果您确定交卷，请点击下方“交卷”按钮结束考试')
    },
  )

  const isOver = computed(() => {
    return loading.state.value === 'ready' && Boolean(info.value) && clock.seconds.value >= info.value!.time
  })
  const minutes = (seconds: number) => Math.floor(Math.min(seconds, info.value!.time) / 60)

  const send = useHandIn(questions, {
    send: (_, seconds) =>
      delivery.send({
        id,
        type,
        username,
        admission_number: candidate.value.kaohao,
        exam_time: Math.max(1, minutes(seconds)),
        exams: kept.allAnswers(),
      }),
    showResult: ({ exam_id }, seconds) =>
      void redirectTo('pages1/simulation/examine_result', { exam_id, times: minutes(seconds) }),
    changes: ['questions', 'chapters'],
  })

  // An exam that has arrived although its reply got lost is over: the person is shown the result.
  const endIfArrived = once(async () => {
    if (loading.state.value === 'ready' && (await delivery.isOver())) await send()
  })
  watch(loading.state, endIfArrived)
  // After a monthly exam thousands hand in at once. A service that goes down with that isn't asked without a pause.
  const wait = growingWait()
  function lookAgain(): void {
    page.later(wait.next(3000), async () => {
      await endIfArrived()
      if (!delivery.mayHaveArrived()) wait.reset()
      lookAgain()
    })
  }
  lookAgain()

  /** The question in the next part that the person wants to go to, while they are asked whether to enter that part. */
  const beyond = ref<number>()

  function show(index: number): void {
    slots.originIndex.value = index
    slots.moved.value = true
  }

  /** Goes to a question, as far as its part is open. */
  function goTo(index: number): void {
    // What is written completes its part, also where nobody has confirmed it.
    questions.confirmAll()
    const [from, to] = [slots.current.value as ExamQuestion, lists.value[index]]
    if (!to) return
    const way = wayTo(lists.value, from, to)
    if (way === 'free') show(index)
    else if (way === 'gate') beyond.value = index
    else tell(ways[way])
  }

  return {
    questions,
    candidate,
    username,
    from: kept.from,
    share,
    isOver,
    beyond,
    goTo,

    /** Whether a number on the answer card leads nowhere, so that the card stays open. */
    skips: (index: number) =>
      wayTo(lists.value, slots.current.value as ExamQuestion, lists.value[index]!) === 'skips',

    turn(forward: boolean): void {
      const at = slots.originIndex.value
      const next = lists.value[at + (forward ? 1 : -1)]
      const isFree = !next || wayTo(lists.value, lists.value[at]!, next) === 'free'
      if (isFree) slots.changeItem(forward)
      else goTo(lists.value.indexOf(next))
    },

    passGate(): void {
      if (beyond.value !== undefined) show(beyond.value)
      beyond.value = undefined
    },

    confirm(question: QuestionItem): void {
      toast(questions.confirm(question) ? '确认成功' : '请填写内容后再确认！')
    },

    /** Records what is written but not confirmed, and returns the numbers of the questions without an answer. */
    closeAnswers(): number[] {
      questions.confirmAll()
      return lists.value.flatMap(({ chooes }, index) => (chooes ? [] : [index + 1]))
    },

    async handIn(): Promise<boolean> {
      questions.confirmAll()
      if (!kept.allAnswers().length) {
        toast('请至少完成一题再提交', 2000)
        return false
      }
      return send()
    },
  }
}
