import { figures } from '@/utils/figures'
import type { StudyFigures } from '../types'

export interface ProgressLine {
  text: string
  /** Stands before the percentage: a picture, or a pie chart of it. */
  mark?: 'pie' | 'select' | 'select2'
  rate?: number
}

const bank = { tag: '在线题库', lines: bankLines }
const kinds: Record<number, { tag: string; lines: (row: StudyFigures) => ProgressLine[] }> = {
  1: bank,
  2: bank,
  6: bank,
  3: { tag: '在线视频', lines: row => [videoLine(row)] },
  4: { tag: '在线视频', lines: row => [videoLine(row), quizLine(row)] },
  7: {
    tag: '在线文档',
    lines: ({ ebook_num, ebook_page }) =>
      [figures`章节：${ebook_num}`, figures`页数：${ebook_page}`].map(text => ({ text })),
  },
}

function bankLines({
  exercise_num,
  exam_num,
  exercise_rate,
  done_num,
  done_rate,
}: StudyFigures): ProgressLine[] {
  return [
    { text: figures`练习：${exercise_num}/${exam_num}`, mark: 'select2', rate: exercise_rate },
    { text: figures`考试：${done_num}/${exam_num}`, mark: 'select', rate: done_rate },
  ]
}

const videoLine = ({ study_num, study_rate }: StudyFigures): ProgressLine => ({
  text: figures`已学：${study_num}课时`,
  mark: 'pie',
  rate: study_rate,
})
const quizLine = ({ exercise_num, exam_num, done_rate }: StudyFigures): ProgressLine => ({
  text: figures`测验：${exercise_num}/${exam_num}`,
  mark: 'select',
  rate: done_rate,
})

/** The kind of a course, in words. */
export const tagOf = ({ type }: { type?: number }) => kinds[type ?? 0]?.tag

/** The lines of progress for a type of course. */
export const progressOf = (type: number | undefined, figures: StudyFigures) =>
  kinds[type ?? 0]?.lines(figures) ?? []
