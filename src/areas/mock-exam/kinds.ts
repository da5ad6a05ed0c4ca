import { redo, withItsAnswers, type OlderKind } from '@/areas/older-practice'
import { rules, type QuestionItem, type QuestionIds } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { redirectTo, type Route } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { idsIn } from '@/utils/idOf'
import { practiceKeeper } from './practice/keeper'
import * as requests from './requests'

/**
 * Loads questions, and remembers which course and chapter they belong to: notes, marks and reports about a question are
 * sent with both.
 */
function withIds<Answer extends { info?: { course_id: number; chapter_id?: number } }>(
  ask: () => Promise<Reply<Answer>>,
  chapter_id?: number,
) {
  let origin: Omit<QuestionIds, 'exam_id'> = {}
  return {
    async load(): Promise<Reply<Answer>> {
      const reply = await ask()
      if (failed(reply)) return reply
      const { info } = reply
      origin = { course_id: info?.course_id, chapter_id: chapter_id ?? info?.chapter_id }
      return reply
    },
    idsOf: ({ id: exam_id }: QuestionItem): QuestionIds => ({ ...origin, exam_id }),
  }
}

/** The pages with questions that aren't an exam: its analysis, its wrong answers once more, and practice on a paper. */
export const kinds = {
  'pages1/simulation/errAgin': {
    open(query) {
      const { exam_id = 0 } = idsIn(query)
      return {
        work: `mock exam redo ${exam_id}`,
        ...withIds(() => requests.wrongInExam(exam_id)),
        emptyText: '暂无错题',
      }
    },
    ...redo,
  },

  'pages1/simulation/analysis': {
    open(query) {
      const { exam_id = 0 } = idsIn(query)
      const { load, idsOf } = withIds(() => requests.examAnalysis(exam_id))
      return {
        work: `mock exam analysis ${exam_id}`,
        load: () => withItsAnswers(load(), { countsTexts: false }),
        idsOf,
      }
    },
    header: 'score',
    tools: ['card', 'report', 'note', 'collect', 'onlyWrong'],
    card: 'analysis',
    slideMs: 200,
    hasBriefReport: true,
  },

  'pages1/simulation/practice': {
    open(query) {
      const { id = 0 } = idsIn(query)
      const { load, idsOf } = withIds(() => requests.practicePaper(id), id)
      return {
        work: `mock exam practice ${id}`,
        async load() {
          const reply = await load()
          return failed(reply) ? reply : { ...reply, info: { ...reply.info, chapter_name: reply.info?.name } }
        },
        idsOf,
        keeper: practiceKeeper(id),
        handIn: {
          remind: () => toast('最少做一题再提交！'),
          send: exams => requests.handInPractice(id, exams),
          showResult: ({ practise_id }: { practise_id: number }, times) =>
            redirectTo('pages1/simulation/practice_result', { id, times, practise_id }),
        },
      }
    },
    rule: rules.judgedOnTap,
    header: 'place',
    tools: ['card', 'report', 'note', 'submit', 'collect'],
    card: 'practice',
    withoutArrows: true,
    slideMs: 200,
  },
} satisfies Partial<Record<Route, OlderKind>>
