import { rightAnswer, rules, shapeOf, type QuestionItem, type QuestionIds } from '@/areas/question'
import { redirectTo, type Query, type Route } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed, type Reply } from '@/request'
import { idOf, idsIn } from '@/utils/idOf'
import { wentWrong } from './answers'
import './handedOver'
import { similarAnswers, unfinished } from './keepers'
import type { OlderKind } from './kind'
import * as requests from './requests'
import { sendExam, type Graded } from './sendExam'
import { training } from './training'
import type { QuestionsReply } from './types'

/** The questions of a page that was opened for a chapter. */
function inChapter(query: Query) {
  const { course_id, chapter_id } = idsIn(query)
  return ({ id: exam_id }: QuestionItem): QuestionIds => ({ course_id, chapter_id, exam_id })
}

/**
 * An exam that was handed in, with its answers. Nobody judges texts: they count as wrong, or only those that are
 * missing if `countsTexts` is false.
 */
export async function withItsAnswers(
  asked: Promise<Reply<QuestionsReply>>,
  { countsTexts = true } = {},
): Promise<Reply<QuestionsReply>> {
  const reply = await asked
  if (failed(reply)) return reply
  const lists = (reply.lists ?? []).map(question => ({ ...question, done_answer: question.check_answer }))
  const counts = (question: QuestionItem) =>
    countsTexts || shapeOf(question) !== 'text' || !question.done_answer
  const wrong = lists.filter(question => wentWrong(question) && counts(question))
  return { info: { ...reply.info, wrong_num: wrong.length }, lists }
}

/** The wrong questions of an exam once more, of a chapter or a mock exam. */
export const redo = {
  rule: rules.judgedOnTap,
  header: 'progress',
  isExact: true,
  tools: ['report', 'note', 'collect'],
  slideMs: 200,
  hasBriefReport: true,
} satisfies Partial<OlderKind>

/** A question to recite is shown as if it had been answered rightly. */
const solved = (question: QuestionItem): QuestionItem => ({ ...question, done_answer: rightAnswer(question) })

export const practice: OlderKind = {
  open(query) {
    const { course_id = 0, chapter_id = 0, curExcamId } = idsIn(query)
    return {
      work: `chapter practice ${chapter_id}`,
      load: () => (course_id && chapter_id ? requests.chapterQuestions(course_id, chapter_id) : undefined),
      keeper: unfinished('practice', chapter_id, curExcamId),
      startId: curExcamId,
      idsOf: inChapter(query),
      handIn: {
        question: () => ({ title: '提示', message: '是否确认提交？' }),
        send: exams => requests.handInPractice(chapter_id, exams),
        showResult: ({ practise_id }: { practise_id: number }, times) =>
          redirectTo('pages1/topic_list/practice_result', { practise_id, chapter_id, times, course_id }),
      },
    }
  },
  rule: rules.judgedOnTap,
  header: 'progress',
  tools: ['card', 'report', 'note', 'submit', 'collect'],
  card: 'practice',
  slideMs: 100,
}

/** Pages that look and work as their row says; those with something of their own have a component. */
export const kinds = {
  'pages1/topic_list/examination': {
    open(query) {
      const { course_id = 0, chapter_id = 0 } = idsIn(query)
      return {
        work: `chapter examination ${chapter_id}`,
        load: () => (course_id && chapter_id ? requests.chapterQuestions(course_id, chapter_id) : undefined),
        keeper: unfinished('examination', chapter_id),
        idsOf: inChapter(query),
        handIn: {
          question: isComplete =>
            isComplete
              ? { title: '提交', message: '是否提交答案？' }
              : { title: '提示', message: '已浏览题目中有未答题，是否提交？' },
          send: exams => sendExam(course_id, chapter_id, exams),
          showResult: ({ exam_id, error_ids }: Graded, times) =>
            redirectTo('pages1/topic_list/exam_result', {
              exam_id,
              times,
              chapter_id,
              course_id,
              error_ids: JSON.stringify(error_ids),
            }),
        },
      }
    },
    rule: rules.changeable,
    header: 'place',
    tools: ['time', 'card', 'submit', 'report', 'collect'],
    card: 'exam',
    withoutArrows: true,
    slideMs: 200,
  },

  'pages1/topic_list/analysis': {
    open(query) {
      const { exam_id } = idsIn(query)
      return {
        work: `exam analysis ${exam_id}`,
        load: () => (exam_id ? withItsAnswers(requests.examAnalysis(exam_id)) : undefined),
        idsOf: inChapter(query),
      }
    },
    header: 'score',
    tools: ['card', 'report', 'note', 'collect', 'onlyWrong'],
    card: 'analysis',
    slideMs: 200,
    hasBriefReport: true,
  },

  'pages1/topic_list/errAgain': {
    open(query) {
      const { exam_id } = idsIn(query)
      return {
        work: `exam redo ${exam_id}`,
        load: () => (exam_id ? requests.wrongInExam(exam_id) : undefined),
        idsOf: inChapter(query),
        emptyText: '没有错题',
      }
    },
    ...redo,
    asksOnForNotes: true,
  },

  'pages1/topic_list/intensiveTraining': training,

  'pages1/similar_exams/similar_exams': {
    open: ({ fatherID, index }) => ({
      work: `similar questions ${fatherID}`,
      load: () => Promise.resolve({ lists: storage.get('similar_exams') ?? [] }),
      keeper: similarAnswers(idOf(fatherID) ?? 0, Number(index ?? 0)),
      idsOf: ({ id }) => ({ exam_id: id }),
    }),
    rule: rules.judgedOnTap,
    header: 'progress',
    tools: [],
    slideMs: 100,
    hasNotesTab: true,
  },

  'pages2/recitationQuestion/recitationQuestion': {
    open: query => ({
      work: `recitation ${query.chapter_id}`,
      load: () =>
        Promise.resolve({
          info: { top_name: query.top_name },
          lists: (storage.get('beiti') ?? []).map(solved),
        }),
      keeper: {
        resume: () => ({ answers: [], at: Number(query.originIndex ?? 0) }),
        close: () => storage.remove('beiti'),
      },
      idsOf: inChapter(query),
    }),
    header: 'progress',
    tools: ['card', 'report', 'note', 'collect'],
    card: 'practice',
    slideMs: 200,
    hasBriefReport: true,
  },
} satisfies Partial<Record<Route, OlderKind>>
