import { answeredRight, isChoice, rules, shapeOf, type QuestionItem } from '@/areas/question'
import { modal } from '@/phone/overlays'
import { storage } from '@/phone/storage'
import { failed } from '@/request'
import '../handedOver'
import { keptHere } from '../keepers'
import type { OlderKind } from '../kind'
import { handInQuiz, lessonQuiz } from '../requests'
import type { QuestionsInfo, QuizResult } from '../types'

/**
 * How many questions in a row were answered without a mistake. Those left out do not count, and a multiple choice is
 * never taken for a mistake.
 */
export function longestRun(questions: readonly QuestionItem[]): number {
  let [run, longest] = [0, 0]
  for (const question of questions) {
    if (!question.chooes) continue
    const isWrong = isChoice(question) && shapeOf(question) !== 'several' && !answeredRight(question)
    run = isWrong ? 0 : run + 1
    longest = Math.max(longest, run)
  }
  return longest
}

/** The quiz of a lesson. Its result is shown on the same page. */
export const lessonQuizKind = (showResult: (result: QuizResult, seconds: number) => void): OlderKind => ({
  open() {
    const { course_id = 0, chapter_id = 0 } = storage.get('videoTestData') ?? {}
    let info: QuestionsInfo = {}
    let questions: QuestionItem[] = []
    const work = `lesson quiz ${chapter_id}`
    return {
      work,
      async load() {
        const reply = await lessonQuiz(course_id, chapter_id)
        if (!failed(reply)) [info, questions] = [reply.info ?? {}, reply.lists ?? []]
        return reply
      },
      keeper: keptHere(work),
      idsOf: ({ id: exam_id }) => ({ course_id, chapter_id, exam_id }),
      emptyText: '没有错题',
      handIn: {
        remind: () => modal({ title: '提交失败', content: '至少做一道题', showCancel: false }),
        send: exams => handInQuiz(info.chapter_id ?? chapter_id, longestRun(questions), exams),
        showResult,
      },
    }
  },
  rule: rules.judgedOnTap,
  header: 'progress',
  isExact: true,
  tools: ['card', 'report', 'note', 'submit'],
  card: 'practice',
  slideMs: 200,
  asksOnForNotes: true,
})
