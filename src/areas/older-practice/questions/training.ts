import { isRightAnswer, rules, shapeOf, type QuestionItem, type SentAnswer } from '@/areas/question'
import { goBack } from '@/phone/pages'
import { failed } from '@/request'
import { idsIn } from '@/utils/idOf'
import { trainingsAfter, type TrainingRecord } from '../trainings'
import { keptHere } from './keepers'
import type { OlderKind } from './kind'
import { trainingFor } from './requests'

/** Judges the answers of a training, and tells which questions were learned by it. Nobody judges texts. */
export function judgeTraining(
  questions: readonly QuestionItem[],
  answers: readonly SentAnswer[],
): { exams: TrainingRecord['exams']; learned: number[] } {
  const learned: number[] = []
  const exams = answers.map(({ id, answer: sent }) => {
    const answer = String(sent)
    const question = questions.find(one => one.id === id)
    const isRight = question && shapeOf(question) !== 'text' && isRightAnswer(question, answer)
    if (isRight && question.exam_id !== undefined) learned.push(question.exam_id)
    return { id, answer, error: !isRight }
  })
  return { exams, learned }
}

/** Trains what went wrong in an exam on similar questions. The phone keeps how that went. */
export const training: OlderKind = {
  open(query) {
    const { course_id = 0, chapter_id = 0, exam_id = 0 } = idsIn(query)
    const trainings = trainingsAfter({ chapter_id, course_id, exam_id })
    let questions: QuestionItem[] = []
    const work = `training ${exam_id}`
    return {
      work,
      keeper: keptHere(work),
      async load() {
        const reply = await trainingFor(course_id, chapter_id, trainings.wrongIds)
        if (failed(reply)) return reply
        questions = reply.lists ?? []
        return { lists: questions }
      },
      idsOf: ({ id }) => ({ course_id, chapter_id, exam_id: id }),
      emptyText: '暂无强化训练的安排',
      handIn: {
        question: () => ({ title: '提示', message: '是否确认提交？' }),
        send(answers) {
          const { exams, learned } = judgeTraining(questions, answers)
          trainings.add({ time: Date.now(), exams }, learned)
          return Promise.resolve(exams)
        },
        showResult: () => goBack(),
      },
    }
  },
  rule: rules.judgedOnTap,
  header: 'progress',
  tools: ['card', 'report', 'submit'],
  card: 'practice',
  slideMs: 100,
  hasNotesTab: true,
  isQuiet: true,
}
