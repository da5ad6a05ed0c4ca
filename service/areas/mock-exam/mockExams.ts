import type {
  ExamResultReply,
  MonthlyReply,
  PaperReply,
  PaperSummary,
  PracticeResultReply,
  PapersReply,
} from '@/areas/mock-exam/types'
import { get, post, Refuse, type Call } from '../../core'
import { practiceCopy } from '../older-practice/unfinished'
import { heading, examAnalysis, wrongIn } from '../older-practice/questions'
import { bankReply } from '../older-practice/lists'
import { subjectOf } from '../account/subjects'
import { chapterById, courseById, requiredChapter, type Chapter, type Course } from '../courses/banks'
import { owns } from '../shop/ownership'
import { sold } from '../shop/sold'
import { questionsOf } from '../question/bank'
import { handIn, resultReply } from '../question/handIn'
import { olderQuestion } from '../question/older'
import { midnight } from '../question/records'
import { percent, requiredResult, resultsOf } from '../question/results'

const sets = [103, 105].map(id => courseById(id)!)

get('index', 'simulation/index', () => ({ lists: sets.map(({ id, title }) => ({ id, title })) }))

get('index', 'simulation/info', (call): PapersReply => {
  const set = sets.find(({ id }) => id === call.number('id'))
  if (!set) throw new Refuse('套卷不存在')
  const papers = bankReply(call, String(set.id)).lists.filter(({ category_type }) => !category_type)
  return { info: offerOf(call, set), lists: papers }
})

/** The question bank in the shop that brings all papers along. */
const vip_id = 11007

function offerOf(call: Call, { id, title, chapters }: Course) {
  const { price, original_price } = sold(call, ['course', vip_id])
  return {
    title,
    begin_day: '每天08:00',
    end_day: '22:00',
    buy_status: owns(call, 'course', id) || owns(call, 'course', vip_id) ? 1 : 0,
    vip_title: title,
    chapter_num: chapters.length,
    exam_num: chapters.reduce((sum, { exam_num }) => sum + exam_num, 0),
    price,
    original_price,
    vip_id,
  }
}

/** The kinds of question that a paper holds, in this order, and how many of each. Other papers are one part. */
const structures: Record<number, [alias_name: string, exam_num: number][]> = {
  1031: [
    ['单选题', 4],
    ['多选题', 4],
    ['判断与简答题', 4],
  ],
  1032: [
    ['单选题', 10],
    ['单选题', 25],
    ['单选题', 30],
    ['单选题', 30],
    ['共用题干单选题', 25],
  ],
}

function partsOf(chapter: Chapter) {
  const questions = [...questionsOf(chapter)]
  const kinds = structures[chapter.id] ?? (questions.length ? [['综合题', questions.length] as const] : [])
  return kinds.map(([alias_name, exam_num], index) => ({
    id: chapter.id * 10 + index,
    name: `第${'一二三四五'[index]}部分`,
    alias_name,
    remark: `本部分共${exam_num}题，请根据题意作答。`,
    exams: questions.splice(0, exam_num),
  }))
}

const minutesFor = ({ exam_num }: Chapter) => Math.max(15, exam_num)

get('index', 'simulation/exams', (call): PaperReply => {
  const chapter = requiredChapter(call, 'id')
  return {
    info: { exam_minutes: minutesFor(chapter), exam_num: chapter.exam_num },
    lists: partsOf(chapter).map(part => ({
      ...part,
      exams: part.exams.map(question => ({ ...olderQuestion(call, question), num: Number(question.sort) })),
    })),
  }
})

const attemptsADay = 5

/** What is said of a paper before it begins. */
function summaryOf(call: Call, chapter: Chapter, title?: string): PaperSummary {
  const isMonthly = title !== undefined
  const sat = resultsOf(call).filter(
    ({ kind, chapter_id, candidate }) =>
      kind === 'examination' && chapter_id === chapter.id && (candidate?.isMonthly ?? false) === isMonthly,
  )
  const satToday = sat.filter(({ submitted }) => submitted >= midnight())
  const last = sat.at(-1)
  const score = last ? Math.round(percent(last.answers.size - wrongOrOpen(last), last.answers.size)) : 0
  return {
    info: {
      title,
      course_title: courseById(chapter.course_id)!.title,
      name: chapter.name,
      total_score: 100,
      exam_minutes: minutesFor(chapter),
      score,
      last_score: score,
      exam_id: last?.id ?? '',
      surplus_num: Math.max(0, attemptsADay - satToday.length),
      simulation_rule: `<p>每份试卷每天可以考<b>${attemptsADay}</b>次，次日零点恢复。</p>`,
      chapter_id: chapter.id,
    },
    lists: partsOf(chapter).map(({ exams, ...part }) => ({ ...part, exam_num: exams.length })),
  }
}

const wrongOrOpen = (result: Parameters<typeof wrongIn>[0]) =>
  wrongIn(result).length + [...result.answers.values()].filter(answer => !answer).length

get('index', 'simulation/subject', call => summaryOf(call, requiredChapter(call, 'id')))

const [practical, ability] = sets[0]!.chapters as [Chapter, Chapter]
const monthly = [
  { title: '[专业实务]一月模考', chapter: practical, exam_status: 1 },
  { title: '[实践能力]一月模考', chapter: ability, exam_status: 1 },
  { title: '[专业实务]二月模考', chapter: practical, exam_status: 0 },
  { title: '全国联考', chapter: ability, exam_status: 1 },
].map((exam, index) => ({ id: index + 1, icon: `/service/media/mock-${(index % 3) + 1}.png`, ...exam }))

get('index', 'simulation/month', (call): MonthlyReply => ({
  info: { basic_name: subjectOf(call).title },
  lists: monthly.map(({ chapter: _, ...exam }) => exam),
}))

get('index', 'simulation/month_info', call => {
  const exam = monthly.find(({ id }) => id === call.number('id'))
  if (!exam?.exam_status) throw new Refuse('考试尚未开放')
  return summaryOf(call, exam.chapter, exam.title)
})

post('index', 'simulation/exam_action', call => {
  const candidate = {
    username: call.text('username'),
    admission_number: call.text('admission_number'),
    isMonthly: call.number('type') === 1,
  }
  const chapter = requiredChapter(call, 'id')
  return { exam_id: handIn(call, { book: 'exam', kind: 'examination', chapter, candidate }).id }
})

post('index', 'simulation/exam_fruit', (call): ExamResultReply => {
  const { id, chapter_id, answers, minutes, candidate } = requiredResult(call, 'exam_id')
  const { info, lists } = resultReply(call, 'exam_id')
  const exam_minutes = minutesFor(chapterById(chapter_id)!)
  return {
    info: {
      ...info,
      id,
      chapter_id,
      username: candidate?.username || info.nickname,
      admission_number: candidate?.admission_number ?? '',
      exam_minutes,
      surplus_minute: Math.max(0, exam_minutes - minutes),
      done_rate: percent(info.done_num, answers.size),
      undone_num: answers.size - info.done_num,
    },
    lists,
  }
})

get('index', 'simulation/parse', call => examAnalysis(call, ({ answers }) => answers.keys()))
get('index', 'simulation/wrong_exams', call => examAnalysis(call, wrongIn))

get('index', 'simulation/practise_exam', call => {
  const chapter = requiredChapter(call, 'id')
  return {
    info: { ...heading(chapter), name: chapter.name },
    lists: questionsOf(chapter).map(question => olderQuestion(call, question)),
  }
})

/** The request has only the latest answers. Those of earlier visits are in the copy of unfinished work. */
post('index', 'simulation/practise_action', call => {
  const chapter = requiredChapter(call, 'id')
  const earlier = practiceCopy(call, chapter.id)
  return { practise_id: handIn(call, { book: 'exam', kind: 'practise', chapter, earlier }).id }
})
post('index', 'simulation/practise_fruit', (call): PracticeResultReply => resultReply(call, 'practise_id'))
