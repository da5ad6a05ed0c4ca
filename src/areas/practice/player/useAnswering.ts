import { confirmAnswer, tapOption, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import type { Player } from './players'
import type { Questions } from './useQuestions'

/** What practice and exams have in common: an answer is recorded as soon as it is confirmed. */
function useRecording(player: Player, { exams, answers, draftOf }: Questions) {
  /** Says whether it is the question's first answer. */
  function record(question: QuestionItem, answer: string, time?: number): boolean {
    exams.push({ id: question.id, answer })
    return answers.keep({ answer, exam_id: question.id }, time)
  }

  return {
    record,

    /** Records what is chosen or written; says so when there is nothing. */
    confirm(question: QuestionItem, time?: number): boolean {
      const isText = question.type === 5
      const answer = confirmAnswer(question)
      if (!answer) {
        const reminder = isText ? '请填写内容后再确认！' : player.reminders?.[question.type]
        if (reminder) toast(reminder)
        return false
      }
      record(question, answer, time)
      if (isText) draftOf(question).value = ''
      if (isText && player.quiet !== 'shortAnswer') storage.set('isCommit', true)
      return true
    },

    write(question: QuestionItem, text: string): void {
      question.myAnswer = text
      draftOf(question).value = text
    },
  }
}

/** Practice: a choice can be changed until it is confirmed. Then it is judged, and stays. */
export function usePractice(player: Player, questions: Questions) {
  const { confirm, write } = useRecording(player, questions)
  return {
    write,
    choose(question: QuestionItem, index: number): void {
      if (!question.chooes) tapOption(question, index)
    },
    confirm: (question: QuestionItem) => void confirm(question),
  }
}

/** An exam: every tap on a single choice is an answer, nothing is judged, and the exam goes on by itself. */
export function useExam(player: Player, questions: Questions) {
  const page = usePage()
  const { current, originIndex, lists, changeItem } = questions.slots
  const { seconds } = questions.clock
  const { record, confirm, write } = useRecording(player, questions)
  let movedAt = -Infinity

  function moveOn(from: QuestionItem): void {
    if (originIndex.value === lists.value.length - 1) return
    page.later(200, () => {
      if (current.value !== from) return // the person was quicker
      changeItem(true)
      if (current.value !== from) movedAt = performance.now()
    })
  }

  return {
    write,
    choose(question: QuestionItem, index: number): void {
      // The second half of a double tap was not meant for the next question.
      if (performance.now() - movedAt < 300) return
      tapOption(question, index)
      const isFirst = question.type === 1 && record(question, confirmAnswer(question), seconds.value)
      if (isFirst) moveOn(question)
    },
    confirm(question: QuestionItem): void {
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
