import { isEbook, isMockExam, isQuestionBank, isVideoCourse } from '@/ui/courses/course'
import { figures } from '@/utils/figures'
import type { HeldCourseRow } from '../types'

/** What a course's card tells of it. */
interface RowText {
  facts: string[]
  bars: { text: string; rate: number }[]
}

function videoText(row: HeldCourseRow, questions: string, rate = 0): RowText {
  const { study_num, exercise_num, exam_num = 0 } = row
  const done = exam_num > 0 ? figures`${exercise_num}/${exam_num}` : '无试题'
  return {
    facts: isVideoCourse(row) ? [figures`已学课时：${study_num}个`, `${questions}：${done}`] : [],
    bars: [{ text: figures`学习进度:${rate}%`, rate }],
  }
}

function bankText({ exercise_num, done_num, exam_num, ...row }: HeldCourseRow): RowText {
  const [exercise_rate, done_rate] = [row.exercise_rate, row.done_rate].map(rate =>
    Math.trunc(rate ?? 0),
  ) as [number, number]
  return {
    facts: [figures`已做练习：${exercise_num}/${exam_num}`, figures`已做考试：${done_num}/${exam_num}`],
    bars: [
      { text: `练习准确率:${exercise_rate}%`, rate: exercise_rate },
      { text: `考试准确率:${done_rate}%`, rate: done_rate },
    ],
  }
}

function bookText({ ebook_num, ebook_page }: HeldCourseRow): RowText {
  return {
    facts: [figures`章节数:${ebook_num}章`, ...(ebook_page ? [`总页数:${ebook_page}页`] : [])],
    bars: [],
  }
}

/** The list of question banks also has courses of other kinds. There, their cards tell of practice instead of lessons. */
export function rowText(row: HeldCourseRow, amongBanks: boolean): RowText {
  if (!amongBanks) return videoText(row, '已做试题', row.study_rate)
  if (isVideoCourse(row)) return videoText(row, '已做测验', Math.trunc(row.done_rate ?? 0))
  if (isQuestionBank(row) || isMockExam(row)) return bankText(row)
  return isEbook(row) ? bookText(row) : { facts: [], bars: [] }
}

/** Whether there is nothing to study yet: no lessons, or no questions. */
export function isToCome(row: HeldCourseRow, amongBanks: boolean): boolean {
  return amongBanks ? !isEbook(row) && row.exam_num === 0 : row.video_num === 0
}
