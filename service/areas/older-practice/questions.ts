import type { ExamsReply, ResultReply } from '@/areas/older-practice/types'
import { get, post, Refuse, type Call } from '../../core'
import { isUnlocked } from '../courses/unlocking'
import { chapterById, courseById, requiredChapter, type Chapter } from '../courses/banks'
import { questionById, questionsOf } from '../question/bank'
import { handIn, resultReply } from '../question/handIn'
import { olderAnswer, olderQuestion, similarTo, trainingFor } from '../question/older'
import { isRight, requiredResult, type Result } from '../question/results'

/** What the answering pages write over a paper. */
export function heading({ id: chapter_id, name, course_id }: Chapter) {
  return { top_name: courseById(course_id)!.title, chapter_name: name, chapter_id, course_id }
}

get('index', 'exam/exams', (call): ExamsReply => {
  const chapter = requiredChapter(call)
  if (!isUnlocked(call, chapter)) throw new Refuse('本章节尚未解锁')
  return {
    info: heading(chapter),
    lists: questionsOf(chapter).map(question => olderQuestion(call, question)),
  }
})

post('index', 'exam/practise_action', call => {
  const { id } = handIn(call, { book: 'exam', kind: 'practise', chapter: requiredChapter(call) })
  return { practise_id: id }
})
post('index', 'exam/practise_fruit', (call): ResultReply => resultReply(call, 'practise_id'))

export const wrongIn = ({ answers }: Result) =>
  [...answers].flatMap(([id, answer]) => (answer && !isRight(questionById(id)!, answer) ? [id] : []))

post('index', 'exam/exam_action', call => {
  const result = handIn(call, { book: 'exam', kind: 'examination', chapter: requiredChapter(call) })
  return { exam_id: result.id, error_ids: wrongIn(result) }
})
post('index', 'exam/exam_fruit', (call): ResultReply => resultReply(call, 'exam_id'))

/** The paper of an exam, or some of its questions, with what was answered. */
export function examAnalysis(call: Call, ids: (result: Result) => Iterable<number>) {
  const result = requiredResult(call, 'exam_id')
  return {
    info: { id: result.id, ...heading(chapterById(result.chapter_id)!) },
    lists: [...ids(result)].map(id => {
      const question = questionById(id)!
      const check_answer = olderAnswer(question, result.answers.get(id))
      return { ...olderQuestion(call, question), check_answer }
    }),
  }
}
get('index', 'exam/parse', call => examAnalysis(call, ({ answers }) => answers.keys()))
get('index', 'exam/wrong_exams', call => examAnalysis(call, wrongIn))

get('index', 'exam/get_similar_exams', call => {
  const question = questionById(call.required('exam_id'))
  if (!question) throw new Refuse('试题不存在')
  return { list: similarTo(question).map(one => olderQuestion(call, one)) }
})

post('index', 'exam/get_chapter_similar_exams', call => ({
  lists: trainingFor(call.list('exam_ids').map(Number)).map(({ question, exam_id }) => ({
    ...olderQuestion(call, question),
    exam_id,
  })),
}))
