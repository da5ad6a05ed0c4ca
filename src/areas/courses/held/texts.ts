import { isVideoCourse } from '../card/card'
import type { HeldCourseRow } from '../types'

/** What a course's card tells of it. */
interface RowText {
  facts: string[]
  bars: { text: string; rate: number }[]
}

const isVideo = ({ course_type }: HeldCourseRow) => isVideoCourse({ type: course_type })

function videoText(row: HeldCourseRow, questions: string, rate = 0): RowText {
  const { study_num = 0, exercise_num = 0, exam_num = 0 } = row
  const done = exam_num > 0 ? `${exercise_num}/${exam_num}` : '无试题'
  return {
    facts: isVideo(row) ? [`已学课时：${study_num}个`, `${questions}：${done}`] : [],
    bars: [{ text: `学习进度:${rate}%`, rate }],
  }
}

function bankText({ exercise_num = 0, done_num = 0, exam_num = 0, ...row }: HeldCourseRow): RowText {
  const [exercise_rate, done_rate] = [row.exercise_rate, row.done_rate].map(rate =>
    Math.trunc(rate ?? 0),
  ) as [number, number]
  return {
    facts: [`已做练习：${exercise_num}/${exam_num}`, `已做考试：${done_num}/${exam_num}`],
    bars: [
      { text: `练习准确率:${exercise_rate}%`, rate: exercise_rate },
      { text: `考试准确率:${done_rate}%`, rate: done_rate },
    ],
  }
}

function bookText({ ebook_num = 0, ebook_page }: HeldCourseRow): RowText {
  return { facts: [`章节数:${ebook_num}章`, ...(ebook_page ? [`总页数:${ebook_page}页`] : [])], bars: [] }
}

/** The list of question banks holds other courses too, and tells of each what matters there. */
export function rowText(row: HeldCourseRow, amongBanks: boolean): RowText {
  if (!amongBanks) return videoText(row, '已做试题', row.study_rate)
  if (isVideo(row)) return videoText(row, '已做测验', Math.trunc(row.done_rate ?? 0))
  if ([1, 2, 6].includes(row.course_type)) return bankText(row)
  return row.course_type === 7 ? bookText(row) : { facts: [], bars: [] }
}

/** Whether there is nothing to study yet: no lessons, or no questions. */
export function isToCome({ course_type, video_num, exam_num }: HeldCourseRow, amongBanks: boolean): boolean {
  return amongBanks ? course_type !== 7 && exam_num === 0 : video_num === 0
}
