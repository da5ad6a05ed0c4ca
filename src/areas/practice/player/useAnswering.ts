import { confirmAnswer, reopenAnswer, tapOption, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import type { Player } from './players'
import type { Questions } from './useQuestions'

/** What a person does to the question in view. Practice and exams differ here, and only here. */
export function useAnswering(player: Player, { slots, exams, answers, clock }: Questions) {
  const page = usePage()
  const isExam = player.form === 'exam'

  /** Says whether it is the question's first answer. */
  function record(question: QuestionItem, answer: string): boolean {
    exams.push({ id: question.id, answer })
    if (question.type === 5 && player.quiet !== 'shortAnswer') storage.set('isCommit', true)
    return answers.keep({ answer, exam_id: question.id }, isExam ? clock.seconds.value : undefined)
  }

  /** An exam goes on by itself, unless the person was quicker. */
  function moveOn(question: QuestionItem): void {
    const isLast = slots.originIndex.value === slots.lists.value.length - 1
    if (!isLast) page.later(200, () => slots.current.value === question && slots.changeItem(true))
  }

  return {
    choose(index: number): void {
      const question = slots.current.value!
      if (!isExam && question.chooes) return
      tapOption(question, index)
      // In an exam the tap on a single choice is the answer, and may be changed at any time.
      if (isExam && question.type === 1 && record(question, confirmAnswer(question))) moveOn(question)
    },

    confirm(): void {
      const question = slots.current.value!
      const answer = confirmAnswer(question)
      if (!answer) {
        const reminder = question.type === 5 ? '请填写内容后再确认！' : player.reminders?.[question.type]
        if (reminder) toast(reminder)
        return
      }
      record(question, answer)
      if (isExam && question.type === 2) moveOn(question)
    },

    write: (text: string) => void (slots.current.value!.myAnswer = text),
    reopen: () => reopenAnswer(slots.current.value!),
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
