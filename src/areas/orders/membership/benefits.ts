import { toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { isEbook, isMockExam, isQuestionBank, isVideoCourse } from '@/ui/courses/course'
import { openCourse } from '@/ui/courses/openCourse'
import type { Benefit } from './types'

const isCourse = ({ mold_type }: Benefit) => mold_type === 1

/** The label of a benefit that has something new. */
export function newsOf(benefit: Benefit): string | undefined {
  if (!benefit.update_status) return undefined
  if (benefit.temp_type !== 1) return '考点已更新'
  if (isQuestionBank(benefit) || isMockExam(benefit)) return '题库已更新'
  return isVideoCourse(benefit) ? '课程已更新' : undefined
}

/** Opens a benefit for members; for others, the page that sells it. */
export function openBenefit(benefit: Benefit, isMember: boolean): void {
  if (!isCourse(benefit)) navigateTo('pages1/free/testSite')
  else if (isMember && isEbook(benefit)) toast('暂未开放')
  else openCourse({ ...benefit, buy_status: isMember ? 1 : 0 })
}
