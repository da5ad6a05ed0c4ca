import type { CardReply, ChapterReply, ParseReply } from '@/areas/practice/types'
import { Done, get, post, Refuse, type Call } from '../../core'
import { isUnlocked } from '../courses/unlocking'
import { chapterById, requiredChapter, type Chapter } from '../courses/banks'
import { questionById, questionsOf, type BankQuestion } from '../question/bank'
import { bookNames, isIn, recordOf, type Book } from '../question/records'
import { handIn, resultReply, takeOut } from '../question/handIn'
import { isRight, requiredResult, resultsOf } from '../question/results'

/** 1 asks for those with a mark, 2 for those without, anything else for all. */
const fits = (asked: string, marked: boolean) => asked !== (marked ? '2' : '1')

/** The questions of a chapter that stand in a book and pass the filters of the call. */
function listed(call: Call, book: Book, chapter: Chapter): BankQuestion[] {
  if (book === 'exam' && !isUnlocked(call, chapter)) throw new Refuse('本章节尚未解锁')
  const [grasp, collect, year] = [call.text('grasp'), call.text('collect'), call.number('year')]
  return questionsOf(chapter).filter(({ id }) => {
    const record = recordOf(call, id)
    return isIn(book, record, year) && fits(grasp, record.mastered) && fits(collect, record.collected)
  })
}

/** A question with the caller's marks, and the answer to show with it. Questions to be answered come without any. */
function shown(call: Call, question: BankQuestion, done_answer?: string) {
  const { mastered, collected, wrongIn } = recordOf(call, question.id)
  return {
    ...question,
    done_answer,
    grasp_status: Number(mastered),
    collect_status: Number(collected),
    mongodb_id: wrongIn.size ? `wrong-${question.id}` : undefined,
  }
}

function latestExam(call: Call, book: Book) {
  const [chapter, year] = [call.number('chapter_id'), call.number('year')]
  return resultsOf(call).findLast(
    result =>
      result.book === book &&
      result.kind === 'examination' &&
      result.chapter_id === chapter &&
      (!year || result.year === year),
  )
}

function card(call: Call, book: Book): CardReply {
  const exam = latestExam(call, book)
  const answerTo = ({ id }: BankQuestion) => {
    const answer = call.text('type') === '2' ? exam?.answers.get(id) : recordOf(call, id).answers[book]
    return answer ?? ''
  }
  return {
    lists: listed(call, book, requiredChapter(call)).map(question => {
      const { id, sort, type, answer } = question
      const done_answer = answerTo(question)
      const done_status = done_answer ? Number(isRight(question, done_answer)) : -1
      return { id, sort, type, answer, done_answer, done_status }
    }),
    result_id: exam?.id ?? '',
  }
}

function chapterQuestions(call: Call, book: Book): ChapterReply {
  const chapter = requiredChapter(call)
  const { id, name, course_id } = chapter
  const isToMemorise = call.text('type') === '3'
  const answerTo = ({ id }: BankQuestion) => (isToMemorise ? recordOf(call, id).answers[book] : undefined)
  return {
    chapter: { id, name, course_id },
    lists: listed(call, book, chapter).map(one => shown(call, one, answerTo(one))),
  }
}

/** Takes in practice or an exam of a book. */
function take(call: Call, book: Book, kind: 'practise' | 'examination') {
  const { id } = handIn(call, { book, kind, chapter: requiredChapter(call) })
  return { result_id: id }
}

/** The paper of an exam with the answers that were handed in; without what has left the wrong book since. */
function parse(call: Call, book: Book): ParseReply {
  const { answers, chapter_id, year } = requiredResult(call, 'exam_id')
  const chapter = chapterById(chapter_id)!
  const questions = [...answers].flatMap(([id, answer]) => {
    const isGone = book === 'wrong' && !isIn(book, recordOf(call, id), year)
    return isGone ? [] : [shown(call, questionById(id)!, answer)]
  })
  return {
    info: { chapter_id, chapter_name: chapter.name, course_id: chapter.course_id },
    lists: questions,
  }
}

for (const book of ['exam', ...bookNames] as const) {
  get('third', `${book}/index`, call => card(call, book))
  get('third', `${book}/exams`, call => chapterQuestions(call, book))
  get('third', `${book}/parse`, call => parse(call, book))
  post('third', `${book}/practise`, call => take(call, book, 'practise'))
  post('third', `${book}/examination`, call => take(call, book, 'examination'))
  get('third', `${book}/practise_fruit`, call => resultReply(call, 'practise_id'))
  get('third', `${book}/examination_fruit`, call => resultReply(call, 'exam_id'))
}

function recordOfExam(call: Call) {
  const question = questionById(call.required('exam_id'))
  if (!question) throw new Refuse('试题不存在')
  return recordOf(call, question.id)
}

post('third', 'examCollect/collect', call => {
  const record = recordOfExam(call)
  record.collected = !record.collected
  return new Done(record.collected ? '收藏成功' : '已取消收藏')
})

post('third', 'examGrasp/collect', call => {
  const record = recordOfExam(call)
  record.mastered = !record.mastered
  return new Done(record.mastered ? '已标记为掌握' : '已取消掌握')
})

post('third', 'wrong/del_action', call => {
  const questionId = call.required('mongodb_id').replace('wrong-', '')
  if (!isIn('wrong', recordOf(call, questionId), call.number('year'))) throw new Refuse('该题已不在错题本中')
  takeOut(call, questionId)
  return new Done('消错成功')
})

/** Films that belong to questions, by their ids. */
const films: Record<string, string> = { 'nursing-lesson': '/service/media/lesson.mp4' }

function film(call: Call): string {
  const address = films[call.required('video_id')]
  if (!address) throw new Refuse('视频不存在')
  return address
}

get('index', 'exam/video_auth', call => ({ lists: [{ PlayURL: film(call) }] }))
get('index', 'exam/video_url', call => ({ info: { FileURL: film(call) } }))
