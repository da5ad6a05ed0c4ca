import type { QuestionItem } from '@/areas/question/types'
import { circulation } from '../../data/circulation'
import { mockPaper } from '../../data/mockPaper'
import { nursing } from '../../data/nursing'
import { nursingProcess } from '../../data/nursingProcess'
import * as pictures from '../../data/pictureQuestions'
import { quiz, similarQuestions as similar } from '../../data/similarQuestions'
import type { WrittenQuestion } from '../../data/written'
import { chapterById, type Chapter } from '../courses/banks'
import { chapterOf, numberOf, questionId } from './records'

export type BankQuestion = QuestionItem & { id: number }

/** The chapters that have questions of their own. All others take theirs from the common ones. */
const ownQuestions: Record<number, () => WrittenQuestion[]> = {
  10111: () => nursingProcess,
  1012: () => circulation(2000),
  1031: () => mockPaper,
  // As long as the real exam, which has no multiple choices either.
  1032: () => circulation(150).filter(({ type }) => type === 1),
  9011: () => pictures.ecgQuestions,
  90121: () => pictures.temperatureQuestions,
  90122: () => pictures.heartQuestions,
  9021: () => pictures.injectionQuestions,
  9022: () => pictures.heartQuestions,
}

const letters = 'ABCDEFGH'

function publish(chapterId: number, written: WrittenQuestion[]): BankQuestion[] {
  return written.map((question, index) => {
    const id = questionId(chapterId, index + 1)
    return {
      ...question,
      id,
      sort: index + 1,
      option: question.option?.map((text, at) => ({ name: letters[at]!, text, value: letters[at]! })),
      statistics_text: `本题共被作答${1200 + ((id * 37) % 8000)}次，正确率${48 + ((id * 13) % 45)}%`,
    }
  })
}

const published = new Map<number, BankQuestion[]>()

/** The questions of a chapter, those of its sub-chapters included. */
export function questionsOf(chapter: Chapter): readonly BankQuestion[] {
  if (chapter.children.length) return chapter.children.flatMap(questionsOf)
  const { id, exam_num } = chapter
  const common = () => Array.from({ length: exam_num }, (_, n) => nursing[(id + n) % nursing.length]!)
  if (!published.has(id)) published.set(id, publish(id, (ownQuestions[id] ?? common)()))
  return published.get(id)!
}

/** Questions that belong to no chapter, such as those of the daily set. */
export const commonQuestions: readonly BankQuestion[] = publish(9, nursing)
export const similarQuestions: readonly BankQuestion[] = publish(8, similar)
export const quizQuestions: readonly BankQuestion[] = publish(7, quiz)
const loose: Record<number, readonly BankQuestion[]> = {
  7: quizQuestions,
  8: similarQuestions,
  9: commonQuestions,
}

export function questionById(id: number | string): BankQuestion | undefined {
  const chapter = chapterById(chapterOf(id))
  return (chapter ? questionsOf(chapter) : loose[chapterOf(id)])?.[numberOf(id) - 1]
}
