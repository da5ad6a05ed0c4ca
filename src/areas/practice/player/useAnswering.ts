import { confirmAnswer, reopenAnswer, tapOption, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import type { Player } from './players'
import type { Questions } from './useQuestions'

/** What practice and exams have in common: an answer is recorded as soon as it is confirmed. */
function useRecording(player: Player, { slots, exams, answers }: Questions) {
  /** Says whether it is the question's first answer. */
  function record(question: QuestionItem, answer: string, time?: number): boolean {
    exams.push({ id: question.id, answer })
    if (question.type === 5 && player.quiet !== 'shortAnswer') storage.set('isCommit', true)
    return answers.keep({ answer, exam_id: question.id }, time)
  }

  return {
    record,

    /** Records what is chosen or written; says so when there is nothing. */
    confirm(question: QuestionItem, time?: number): boolean {
      const answer = confirmAnswer(question)
      if (answer) record(question, answer, time)
      const reminder = question.type === 5 ? '请填写内容后再确认！' : player.reminders?.[question.type]
      if (!answer && reminder) toast(reminder)
      return Boolean(answer)
    },

    write: (text: string) => void (slots.current.value!.myAnswer = text),
    reopen: () => reopenAnswer(slots.current.value!),
  }
}

/** Practice: a choice can be changed until it is confirmed. Then it is judged, and stays. */
export function usePractice(player: Player, questions: Questions) {
  const { current } = questions.slots
  const { confirm, write, reopen } = useRecording(player, questions)
  return {
    write,
    reopen,
    choose(index: number): void {
      if (!current.value!.chooes) tapOption(current.value!, index)
    },
    confirm: () => void confirm(current.value!),
  }
}

/** An exam: every tap on a single choice is an answer, nothing is judged, and the exam goes on by itself. */
export function useExam(player: Player, questions: Questions) {
  const page = usePage()
  const { current, originIndex, lists, changeItem } = questions.slots
  const { seconds } = questions.clock
  const { record, confirm, write, reopen } = useRecording(player, questions)
  let movedAt = -Infinity

  function moveOn(from: QuestionItem): void {
    if (originIndex.value === lists.value.length - 1) return
    page.later(200, () => {
      if (current.value !== from) return // the person was quicker
      movedAt = performance.now()
      changeItem(true)
    })
  }

  return {
    write,
    reopen,
    choose(index: number): void {
      // The second half of a double tap was not meant for the next question.
      if (performance.now() - movedAt < 300) return
      const question = current.value!
      tapOption(question, index)
      const isFirst = question.type === 1 && record(question, confirmAnswer(question), seconds.value)
      if (isFirst) moveOn(question)
    },
    confirm(): void {
      const question = current.value!
      if (confirm(question, seconds.value) && question.type === 2) moveOn(question)
    },
  }
}

/** The name of the button that confirms an answer; none while there is nothing to confirm. */
export function confirmButton({ form, choicesOnly }: Player, question: QuestionItem): string | undefined {
  const { type, chooes, isinit, edit } = question
  const isText = type === 5 && !choicesOnly
  if (form === 'exam') return (type === 2 && isinit && !chooes) || (isText && edit) ? '确认' : undefined
  if (chooes) return undefined
  if (isText) return '确定'
  return type === 1 || type === 2 ? '提交答案' : undefined
}
