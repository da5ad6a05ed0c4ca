import { knowledge } from '../../data/knowledge'
import { get, paged, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { chapterById, collections } from '../courses/banks'
import { commonQuestions, questionsOf, quizQuestions, similarQuestions } from '../question/bank'
import { olderQuestion } from '../question/older'

/** What can be searched: every written question once. */
const searchable = () => [
  ...questionsOf(chapterById(10111)!),
  ...commonQuestions,
  ...similarQuestions,
  ...quizQuestions,
  ...collections.flatMap(({ chapters }) => chapters.flatMap(questionsOf)),
]

const keywordOf = (call: Call) => call.text('keyword').trim().toLowerCase()
const holds = (keyword: string, ...texts: string[]) =>
  keyword !== '' && texts.some(text => text.toLowerCase().includes(keyword))

post('index', 'search/exams', call => {
  userOf(call)
  const found = searchable().filter(({ name, option = [] }) =>
    holds(keywordOf(call), name, ...option.map(({ text }) => text)),
  )
  const { rows, more } = paged(call, found)
  return { lists: rows.map(question => ({ latex: 0, ...olderQuestion(call, question) })), more }
})

const points = knowledge.map(([title, formula, text], index) => ({
  id: index + 1,
  title,
  text,
  content: `<p><b>公式</b></p><p>$$${formula}$$</p><p>${text}</p>`,
}))

get('index', 'knowledge/index', call => {
  const found = points.filter(({ title, text }) => holds(keywordOf(call), title, text, '公式'))
  const { rows, more } = paged(call, found, 20)
  return { list: rows.map(({ id, title }) => ({ id, title })), more }
})

get('index', 'knowledge/info', call => {
  const point = points.find(({ id }) => id === call.number('id'))
  if (!point) throw new Refuse('该知识点不存在')
  const { id, title, content } = point
  return { info: { id, title, content } }
})
