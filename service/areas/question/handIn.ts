import type { ResultReply } from '@/areas/practice/types'
import type { Call } from '../../core'
import { chapterById, courseById, type Chapter } from '../courses/banks'
import { questionsOf, type BankQuestion } from './bank'
import { isIn, ownBooks, recordOf, type Book } from './records'
import {
  addResult,
  isRight,
  percent,
  requiredResult,
  resultsOf,
  sentAnswers,
  summary,
  type Result,
} from './results'

interface Work {
  book: Book
  kind: 'practise' | 'examination'
  chapter: Chapter
  /** Answers that an earlier visit has left with the service. */
  earlier?: Record<string, string | number>
  candidate?: Result['candidate']
}

/** Keeps the answer to a question, and what follows for the wrong book. Answers whether it was given anew. */
function keep(call: Call, { book, kind }: Work, question: BankQuestion, answer: string): boolean {
  const record = recordOf(call, question.id)
  const isNew = kind === 'examination' || record.answers[book] !== answer
  if (kind === 'practise') record.answers[book] = answer
  if (isRight(question, answer)) {
    if (book === 'wrong' && call.text('auto_del') === '1') takeOut(call, question.id)
  } else {
    record.wrongAnswer = answer
    // Questions that were taken out of the wrong book stay out: a wrong answer in that book puts none back.
    if (book !== 'wrong' && isNew) record.wrongIn.add(new Date().getFullYear())
  }
  return isNew
}

/**
 * Takes practice or an exam in: keeps its answers, and puts what was wrong into this year's wrong book. The app sends
 * practice with all earlier answers: those that haven't changed don't count as given again.
 */
export function handIn(call: Call, work: Work): Result {
  const { book, kind, chapter, earlier = {}, candidate } = work
  const year = call.number('year')
  const known = Object.entries(earlier).map(([id, answer]) => [Number(id), String(answer)] as const)
  const sent = new Map([...known, ...sentAnswers(call)])
  const news = new Map<number, string>()
  const paper = questionsOf(chapter).filter(({ id }) => sent.get(id) || isIn(book, recordOf(call, id), year))
  for (const question of paper) {
    const answer = sent.get(question.id)
    if (answer && keep(call, work, question, answer)) news.set(question.id, answer)
  }
  const result = {
    book,
    kind,
    chapter_id: chapter.id,
    year,
    answers: new Map(paper.map(({ id }) => [id, sent.get(id) ?? ''])),
    minutes: call.number('exam_time'),
    candidate,
  }
  return addResult(call, result, news)
}

/** Takes a question out of the wrong book of the asked year, or of all years. If it comes back, it has no answer. */
export function takeOut(call: Call, questionId: number | string, year = call.number('year')): void {
  const record = recordOf(call, questionId)
  ownBooks.wrong.takeOut(record, year)
  delete record.answers.wrong
}

/** A result as the result pages of both generations show it. */
export function resultReply(call: Call, field: string) {
  const found = requiredResult(call, field)
  const { info, lists } = summary(call, found)
  const chapter = chapterById(found.chapter_id)!
  const score = (correct: number, all: number) => Math.round(percent(correct, all))
  const scores = resultsOf(call)
    .filter(({ book, chapter_id }) => book === found.book && chapter_id === found.chapter_id)
    .map(one => score(summary(call, one).info.correct_num, one.answers.size))
  return {
    info: {
      ...info,
      score: score(info.correct_num, found.answers.size),
      total_score: 100,
      course_title: courseById(chapter.course_id)!.title,
      chapter_name: chapter.name,
      exam_num: found.answers.size,
      exam_minute: found.minutes,
      do_num: 1286 + scores.length,
      pass_rate: 72.4,
      max_score: 100,
      average_score: 68.5,
      mine_score: Math.max(...scores),
    },
    lists,
  } satisfies ResultReply
}
