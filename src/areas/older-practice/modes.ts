import { navigateTo, type Page } from '@/phone/pages'
import { failed } from '@/request'
import { atWork } from '@/ui/atWork'
import { dialog } from '@/ui/dialog'
import { examOf } from './requests'
import type { BankInfo, ChapterItem } from './types'

/** One of the things that can be done with a chapter. */
export interface Mode {
  name: string
  icon: string
  start(): unknown
}

export const mode = (name: '练习模式' | '考试模式', start: Mode['start']): Mode => {
  return { name, icon: '/static/topic_list/lianxi.png', start }
}

/** To practise a chapter, or to sit its exam. Whoever has done that before may look at the result instead. */
export function chapterModes(page: Page, course_id: number, chapter_id: number): Mode[] {
  const chapter = { course_id, chapter_id }
  // Asked while the person still chooses.
  const taken = examOf(course_id, chapter_id)
  const sitExam = () => navigateTo('pages1/topic_list/examination', chapter)

  const exam = atWork(async () => {
    const reply = await taken
    // By now they may have left, or be choosing what to do with another chapter.
    if (!page.onTop || page.popups.size) return
    const exam_id = failed(reply) ? 0 : (reply?.exam_id ?? 0)
    if (exam_id === 0) return sitExam()
    const showResult = () => navigateTo('pages1/topic_list/exam_result', { exam_id, chapter_id, course_id })
    dialog.confirm('温馨提示', '该章节已有考试记录', showResult, sitExam, '查看考试结果', '重新考试')
  })
  return [mode('练习模式', () => navigateTo('pages1/topic_list/practice', chapter)), mode('考试模式', exam)]
}

/** The same for banks of every kind: some hold mock exams, and English chapters are practised on a web page. */
export function modesOf(page: Page, bank: BankInfo, { id, category_type }: ChapterItem): Mode[] {
  const holdsMockExams = bank.type === 6
  if (category_type === 1) {
    const openWebPage = () =>
      holdsMockExams || navigateTo('pages1/web_view/englishExam', { course_id: bank.id, chapter_id: id })
    return [mode('练习模式', openWebPage)]
  }
  if (!holdsMockExams) return chapterModes(page, bank.id, id)
  return [
    mode('练习模式', () => navigateTo('pages1/simulation/practice', { id })),
    mode('考试模式', () => navigateTo('pages1/simulation/examine', { id, ci: 0 })),
  ]
}
