import { typeNames } from '../../src/areas/question/record'
import { get, post, Refuse, type Call } from '../core'
import { practiceCopy } from './answerCopies'
import { heading, paper, wrongIn } from './chapterPractice'
import { bankReply } from './chapterLists'
import { subjectOf } from './courses'
import {
  chapterById,
  courseById,
  requiredChapter,
  subjects,
  type Chapter,
  type Course,
} from './courses/banks'
import { buyStatus } from './ownership'
import { questionsOf, type BankQuestion } from './questions/bank'
import { handIn, resultReply } from './questions/handIn'
import { olderQuestion } from './questions/older'
import { percent, requiredResult, resultsOf } from './questions/results'

const sets = [103, 105].map(id => courseById(id)!)

get('index', 'simulation/index', () => ({ lists: sets.map(({ id, title }) => ({ id, title })) }))

get('index', 'simulation/info', call => {
  const set = sets.find(({ id }) => id === call.number('id'))
  if (!set) throw new Refuse('套卷不存在')
  return { info: offerOf(call, set), lists: bankReply(call, String(set.id)).lists }
})

const offerOf = (call: Call, { id, title, chapters }: Course) => ({
  title,
  begin_day: '每天08:00',
  end_day: '22:00',
  buy_status: buyStatus(call, 'course', id),
  vip_title: title,
  chapter_num: chapters.length,
  exam_num: chapters.reduce((sum, { exam_num }) => sum + exam_num, 0),
  price: '98.00',
  original_price: '198.00',
  vip_id: id,
})

const partNames = ['第一部分', '第二部分', '第三部分', '第四部分', '第五部分']
const longestPart = 40

/** The questions of a paper in parts: one kind of question in each, and not too many. */
function partsOf(chapter: Chapter) {
  const parts: BankQuestion[][] = []
  for (const question of questionsOf(chapter)) {
    const last = parts.at(-1)
    if (last && last[0]!.type === question.type && last.length < longestPart) last.push(question)
    else parts.push([question])
  }
  return parts.map((exams, index) => ({
    id: index + 1,
    name: partNames[index] ?? `第${index + 1}部分`,
    alias_name: `${typeNames[exams[0]!.type]}题`,
    remark: '进入下一部分后，不能返回修改。',
    exam_type: exams[0]!.type,
    exams,
  }))
}

const minutesFor = ({ exam_num }: Chapter) => Math.max(15, exam_num)

get('index', 'simulation/exams', call => {
  const chapter = requiredChapter(call, 'id')
  return {
    info: { exam_minutes: minutesFor(chapter), exam_num: chapter.exam_num },
    lists: partsOf(chapter).map(part => ({
      ...part,
      exams: part.exams.map(question => ({ ...olderQuestion(call, question), num: question.sort })),
    })),
  }
})

const attemptsADay = 5

/** What is said of a paper before it begins. */
function summaryOf(call: Call, chapter: Chapter, title = '') {
  const sat = resultsOf(call).filter(
    ({ kind, chapter_id }) => kind === 'examination' && chapter_id === chapter.id,
  )
  const midnight = new Date().setHours(0, 0, 0, 0)
  const last = sat.at(-1)
  const score = last ? percent(last.answers.size - wrongOrOpen(last), last.answers.size) : 0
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
      surplus_num: Math.max(0, attemptsADay - sat.filter(({ submitted }) => submitted >= midnight).length),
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
].map((exam, index) => ({ id: index + 1, icon: `/service/media/cover-${index + 1}.png`, ...exam }))

get('index', 'simulation/month', call => ({
  info: { basic_name: subjects.find(({ id }) => id === subjectOf(call))!.title },
  lists: monthly.map(({ chapter: _, ...exam }) => exam),
}))

get('index', 'simulation/month_info', call => {
  const exam = monthly.find(({ id }) => id === call.number('id'))
  if (!exam?.exam_status) throw new Refuse('考试尚未开放')
  return summaryOf(call, exam.chapter, exam.title)
})

post('index', 'simulation/exam_action', call => {
  const candidate = { username: call.text('username'), admission_number: call.text('admission_number') }
  const chapter = requiredChapter(call, 'id')
  return { exam_id: handIn(call, { book: 'exam', kind: 'examination', chapter, candidate }).id }
})

post('index', 'simulation/exam_fruit', call => {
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

get('index', 'simulation/parse', call => paper(call, ({ answers }) => answers.keys()))
get('index', 'simulation/wrong_exams', call => paper(call, wrongIn))

get('index', 'simulation/practise_exam', call => {
  const chapter = requiredChapter(call, 'id')
  return {
    info: { ...heading(chapter), name: chapter.name },
    lists: questionsOf(chapter).map(question => olderQuestion(call, question)),
  }
})

/** Answers of earlier visits stand in the copy only. */
post('index', 'simulation/practise_action', call => {
  const chapter = requiredChapter(call, 'id')
  const earlier = practiceCopy(call, chapter.id)
  return { practise_id: handIn(call, { book: 'exam', kind: 'practise', chapter, earlier }).id }
})
post('index', 'simulation/practise_fruit', call => resultReply(call, 'practise_id'))
