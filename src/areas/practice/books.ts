import type { Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { Section } from './answerCache'
import type { CardFilters } from './filterCache'

/** A page that answers keeps its answers in a section, submits them, and makes room for the result page. */
interface AnsweringPage {
  route: Route
  section: Section
  submit: Endpoint
  result: { route: Route; from: Endpoint }
  /** What may change here without making the cards load again. */
  quiet?: 'collect' | 'grasp' | 'shortAnswer'
}

/**
 * A set of questions that a person works on, chapter by chapter: the chapter itself, or one of the person's books.
 * Its pages differ in nothing but this row.
 */
export interface Book {
  filters: CardFilters
  card: { route: Route; from: Endpoint; byYear?: boolean }
  /** Where practice, exam and memorise pages find the questions. */
  from: Endpoint
  practice: AnsweringPage
  exam: AnsweringPage
  /** Shows the answers that the practice page keeps. */
  memorise: Pick<AnsweringPage, 'route' | 'quiet'> & { renewsComments?: boolean }
  /** Shows the result of an exam. */
  analysis: { route: Route; from: Endpoint }

  /** One of the person's books. Cards keep what the service knows of it apart from the answers given here. */
  isPersonal: boolean
  /** Every page is opened with a year and says it in its requests. */
  byYear?: boolean
  /** A question can be taken out, by hand or by answering it rightly. */
  isRemovable?: boolean
  /** Short answers are shown, and neither taken nor explained. */
  choicesOnly?: boolean
}

export const books = {
  chapter: {
    filters: { cache: 'navCache', groups: ['错题', '掌握', '收藏', '模式'] },
    card: { route: 'pages3/questionCard/questionCard', from: api.thirdExam },
    from: api.thirdExamExams,
    practice: {
      route: 'pages3/examDetail/examDetail',
      section: 'practice',
      submit: api.thirdExamPractise,
      result: { route: 'pages3/examinationResult/examinationResult', from: api.examPractise_fruit },
    },
    exam: {
      route: 'pages3/examinationDetail/examinationDetail',
      section: 'examination',
      submit: api.examExamination,
      result: { route: 'pages3/examinationResult/examination1Result', from: api.examExamination_fruit },
      quiet: 'shortAnswer',
    },
    memorise: { route: 'pages3/memorize/memorize', quiet: 'grasp' },
    analysis: { route: 'pages3/viewAnalysis/viewAnalysis', from: api.thirdexamParse },
    isPersonal: false,
  },

  wrong: {
    filters: { cache: 'errorNavCache', groups: ['掌握', '收藏', '模式', '消错'] },
    card: { route: 'pages3/questionCard/errorQuestionCard', from: api.wrongIndex, byYear: true },
    from: api.wrongExams,
    practice: {
      route: 'pages3/errQuestion3/practice',
      section: 'errorPractice',
      submit: api.wrongPractise,
      result: { route: 'pages3/examinationResult/errorPracticeResult', from: api.wrongPractise_fruit },
    },
    exam: {
      route: 'pages3/errQuestion3/examination',
      section: 'errorExamination',
      submit: api.wrongExamination,
      result: { route: 'pages3/examinationResult/errorExaminationResult', from: api.wrongExamination_fruit },
      quiet: 'collect',
    },
    memorise: { route: 'pages3/memorize/errorMemorize', renewsComments: true },
    analysis: { route: 'pages3/viewAnalysis/errorViewAnalysis', from: api.wrongParse },
    isPersonal: true,
    byYear: true,
    isRemovable: true,
    choicesOnly: true,
  },

  collected: {
    filters: { cache: 'collectNavCache', groups: ['错题', '掌握', '模式'] },
    card: { route: 'pages3/questionCard/collectQuestionCard', from: api.collectIndex },
    from: api.collectExams,
    practice: {
      route: 'pages3/collectQuestion3/practice',
      section: 'collectPractice',
      submit: api.collectPractise,
      result: { route: 'pages3/examinationResult/collectPracticeResult', from: api.collectPractise_fruit },
    },
    exam: {
      route: 'pages3/collectQuestion3/examination',
      section: 'collectExamination',
      submit: api.collectExamination,
      result: {
        route: 'pages3/examinationResult/collectExaminationResult',
        from: api.collectExamination_fruit,
      },
    },
    memorise: { route: 'pages3/memorize/collectMemorize' },
    analysis: { route: 'pages3/viewAnalysis/collectViewAnalysis', from: api.collectParse },
    isPersonal: true,
  },

  mastered: {
    filters: { cache: 'graspNavCache', groups: ['错题', '收藏', '模式'] },
    card: { route: 'pages3/questionCard/graspQuestionCard', from: api.graspIndex },
    from: api.graspExams,
    practice: {
      route: 'pages3/graspQuestion3/practice',
      section: 'graspPractice',
      submit: api.graspPractise,
      result: { route: 'pages3/examinationResult/graspPracticeResult', from: api.graspPractise_fruit },
    },
    exam: {
      route: 'pages3/graspQuestion3/examination',
      section: 'graspExamination',
      submit: api.graspExamination,
      result: { route: 'pages3/examinationResult/graspExaminationResult', from: api.graspExamination_fruit },
    },
    memorise: { route: 'pages3/memorize/graspMemorize', quiet: 'collect' },
    analysis: { route: 'pages3/viewAnalysis/graspViewAnalysis', from: api.graspParse },
    isPersonal: true,
  },

  noted: {
    filters: { cache: 'noteNavCache', groups: ['错题', '掌握', '收藏', '模式'] },
    card: { route: 'pages3/questionCard/noteQuestionCard', from: api.noteIndex, byYear: true },
    from: api.noteExams,
    practice: {
      route: 'pages3/noteQuestion3/practice',
      section: 'notePractice',
      submit: api.notePractise,
      result: { route: 'pages3/examinationResult/notePracticeResult', from: api.notePractise_fruit },
    },
    exam: {
      route: 'pages3/noteQuestion3/examination',
      section: 'noteExamination',
      submit: api.noteExamination,
      result: { route: 'pages3/examinationResult/noteExaminationResult', from: api.noteExamination_fruit },
    },
    memorise: { route: 'pages3/memorize/noteMemorize' },
    analysis: { route: 'pages3/viewAnalysis/noteViewAnalysis', from: api.noteParse },
    isPersonal: true,
  },
} satisfies Record<string, Book>

export type BookName = keyof typeof books
