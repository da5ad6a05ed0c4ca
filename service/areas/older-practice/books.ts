import type { BookReply } from '@/areas/older-practice/types'
import { Done, get, paged, post, Refuse, type Call } from '../../core'
import { chapterById, courseById, requiredChapter, type Chapter } from '../courses/banks'
import { chaptersIn, counter, coursesIn } from '../practice/folder'
import { questionById } from '../question/bank'
import { takeOut } from '../question/handIn'
import { olderAnswer, olderQuestion } from '../question/older'
import { chapterOf, idsIn, isIn, midnight, recordOf, type QuestionRecord } from '../question/records'
import { judge } from '../question/results'
import { removeNotes } from '../question/talk/notebook'

/** The three tabs of the older book, as `type` numbers them. */
const tabs = ['wrong', 'note', 'collect'] as const
type Tab = (typeof tabs)[number]
const tabOf = (call: Call): Tab => tabs[call.number('type', 1) - 1] ?? 'wrong'

/** The rows above the courses. Each holds questions of all courses. */
const groups: { tab: Tab; type: number; title: string; holds?: (record: QuestionRecord) => boolean }[] = [
  { tab: 'wrong', type: 1, title: '全部错题' },
  { tab: 'wrong', type: 2, title: '今日错题', holds: ({ answeredAt = 0 }) => answeredAt >= midnight() },
  { tab: 'note', type: 4, title: '全部笔记' },
  { tab: 'collect', type: 5, title: '全部收藏' },
]

/** The questions of a tab in the order of the chapters. */
const idsOf = (call: Call, tab: Tab) => idsIn(call, tab, call.number('year')).sort((a, b) => a - b)

/** Those of them that were answered again in the book. */
const redone = (call: Call, tab: Tab, ids: number[]) =>
  ids.filter(id => recordOf(call, id).answers[tab] !== undefined)

function overview(call: Call, tab: Tab): BookReply {
  const ids = idsOf(call, tab)
  const done = counter(redone(call, tab, ids))
  const tops = groups.flatMap(({ tab: of, type, title, holds = () => true }) => {
    const held = of === tab ? ids.filter(id => holds(recordOf(call, id))) : []
    if (!held.length) return []
    return [{ type, title, total_num: held.length, done_num: redone(call, tab, held).length }]
  })
  const lists = coursesIn(call, tab).list.map(row => ({
    ...row,
    done_num: courseById(row.id)!.chapters.reduce((sum, chapter) => sum + done(chapter), 0),
  }))
  return { tops, lists }
}

function chapters(call: Call, tab: Tab) {
  const done = counter(redone(call, tab, idsOf(call, tab)))
  return {
    lists: chaptersIn(call, tab).list.map(row => ({
      ...row,
      pid: call.number('course_id'),
      done_num: done(chapterById(row.id)!),
    })),
  }
}

/** An entry names its tab and year, so that nothing is taken out of another one by mistake. */
const entryId = (tab: Tab, year: number, id: number) => `${tab}-${year}-${id}`

function requiredEntry(call: Call, tab: Tab) {
  const [of, year, id] = call.required('id').split('-')
  const question = questionById(id ?? '')
  if (of !== tab || !question || !isIn(tab, recordOf(call, question.id), Number(year)))
    throw new Refuse('该题已不在本子里')
  return { question, year: Number(year) }
}

const isWithin = (chapter: Chapter, id: number): boolean =>
  chapter.id === chapterOf(id) || chapter.children.some(child => isWithin(child, id))

function entries(call: Call, tab: Tab) {
  const chapter = call.number('chapter_id') ? requiredChapter(call) : undefined
  const group = groups.find(({ type }) => type === call.number('type'))
  const ids = idsOf(call, tab).filter(id =>
    chapter ? isWithin(chapter, id) : (group?.holds?.(recordOf(call, id)) ?? true),
  )
  const { rows, more } = paged(call, ids)
  const lists = rows.map(id => {
    const question = questionById(id)!
    const { wrongAnswer, answers } = recordOf(call, id)
    const given = tab === 'wrong' ? wrongAnswer : (answers[tab] ?? answers.exam)
    return {
      ...olderQuestion(call, question),
      id: entryId(tab, call.number('year'), id),
      exam_id: id,
      chapter_id: chapterOf(id),
      course_id: chapterById(chapterOf(id))?.course_id ?? 0,
      done_answer: olderAnswer(question, given),
      knowledge_point: question.knowledge_content ?? '',
    }
  })
  return { lists, more, total_num: ids.length }
}

get('index', 'record/index', call => overview(call, tabOf(call)))
get('index', 'record/note', call => overview(call, 'note'))
get('index', 'record/collect', call => overview(call, 'collect'))
get('index', 'record/chapter', call => chapters(call, tabOf(call)))
for (const tab of tabs) {
  get('index', `record/${tab}_chapter`, call => chapters(call, tab))
  get('index', `record/${tab}_exams`, call => entries(call, tab))
}

/** An answer in the wrong book, while the person wants right answers to remove their questions. */
post('index', 'record/wrong_action', call => {
  const { question, year } = requiredEntry(call, 'wrong')
  const answer = call.text('answer')
  recordOf(call, question.id).answers.wrong = answer
  const isRight = judge(call, question.id, answer)
  if (!isRight || call.text('status') !== '1') return new Done('提交成功')
  takeOut(call, question.id, year)
  return new Done('提交成功，该题已移出错题本')
})

post('index', 'record/wrong_del', call => {
  const { question, year } = requiredEntry(call, 'wrong')
  takeOut(call, question.id, year)
  return new Done('删除成功')
})

post('index', 'record/note_del', call => {
  removeNotes(call, requiredEntry(call, 'note').question.id)
  return new Done('删除成功')
})
