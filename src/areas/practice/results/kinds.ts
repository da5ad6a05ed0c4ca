import { goBack, navigateTo, type Query } from '@/phone/pages'
import { session } from '@/store/session'
import { filledWith } from '@/utils/figures'
import { idOf } from '@/utils/idOf'
import { books, type BookName } from '../books'
import { chapterFilters } from '../filterCache'
import type { ResultInfo } from '../types'

interface ResultButton {
  text(info?: ResultInfo): string
  press(query: Query, info?: ResultInfo): void
  /** The one that catches the eye. */
  isMain?: boolean
}

type Text = (result: ResultInfo) => string

/** What one kind of result page says differently from the others. */
export interface ResultKind {
  title: string
  /** What the service calls the id of such a result. */
  idField: 'practise_id' | 'exam_id' | 'id'
  /** The number in the ring. */
  score: 'score' | 'correct_num'
  /** The number of questions in the paper. */
  paper: 'exam_num' | 'total_num'
  heading: [Text, Text]
  /** Side by side, under the heading. */
  facts?: Text[]
  statistics?: Text
  figures?: Partial<Record<keyof ResultInfo, string>>
  buttons: ResultButton[]
  /** A question card lies beneath, and follows what was handed in. */
  isFromCard: boolean
}

/** A text with what the result tells; what it doesn't tell stays blank. */
const text = filledWith('')

const total: Text = ({ total_score }) => text`试卷总分：${total_score}`
const time: Text = ({ exam_minute }) => text`${exam_minute}分钟`
const others: Text = ({ do_num, pass_rate }) => text`全部考生作答${do_num}次，及格率${pass_rate}%`

const back: ResultButton['press'] = () => void goBack()

/** Leaves only the wrong questions on the chapter's card, and goes there. */
function showWrong({ chapter_id }: Query): void {
  chapterFilters(books.chapter.filters, session.user?.id, idOf(chapter_id) ?? 0).select('错题', 1)
  goBack()
}

const bookPractice: ResultKind = {
  title: '考试成绩结果',
  idField: 'practise_id',
  score: 'score',
  paper: 'exam_num',
  heading: [({ course_title }) => text`${course_title}`, ({ chapter_name }) => text`${chapter_name}`],
  facts: [total],
  buttons: [{ text: () => '继续练习', press: back, isMain: true }],
  isFromCard: true,
}

const chapterPractice: ResultKind = {
  ...bookPractice,
  statistics: others,
}

const bookExam: ResultKind = {
  ...bookPractice,
  idField: 'exam_id',
  facts: [total, result => `考试耗时：${time(result)}`],
  buttons: [{ text: () => '查看解析', press: back }],
}

const chapterExam: ResultKind = {
  ...bookPractice,
  idField: 'exam_id',
  statistics: result => `用时${time(result)}，${others(result)}`,
  figures: { max_score: '平台最高分', average_score: '平台平均分', mine_score: '我的最高分' },
  buttons: [
    { text: () => '查看错题', press: showWrong },
    { text: () => '查看解析', press: back, isMain: true },
  ],
}

const daily: ResultKind = {
  title: '每日一练成绩结果',
  idField: 'id',
  score: 'correct_num',
  paper: 'total_num',
  heading: [({ basic_name }) => text`${basic_name}`, () => '每日一练'],
  figures: { day_num: '练习天数', done_sum: '练题总数' },
  buttons: [
    {
      text: info => (info?.step === 1 ? '继续练习' : '重做一遍'),
      press: (_, info) => void navigateTo('pages3/everyBasic/everyBasic', { type: 0, day: info?.day }),
    },
    {
      text: () => '查看解析',
      press: ({ result_id }) => void navigateTo('pages3/everyBasicAnalyze/everyBasicAnalyze', { result_id }),
    },
  ],
  isFromCard: false,
}

type BookResult = `${BookName}${'Practice' | 'Exam'}`
export type ResultName = BookResult | 'daily'

/**
 * Result pages that say something of their own. For one more, such as that of the wrong questions, add
 * `errorPractice: { ...bookPractice, title: … }`.
 */
const special: Partial<Record<ResultName, ResultKind>> = { chapterPractice, chapterExam, daily }

export const resultKind = (name: ResultName) =>
  special[name] ?? (name.endsWith('Exam') ? bookExam : bookPractice)
