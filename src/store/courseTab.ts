import { switchTab } from '@/phone/pages'
import { globalData } from './globalData'

/** Leads to the course tab, opened on its segment of goods (1) or of the user's own courses (3). */
export function openCourseTab(segment: 1 | 3): void {
  globalData.studyPageCurrent = segment
  switchTab('pages/tabbar/study')
}

/** The segment that the course tab was asked to open on, once. */
export function takeSegment(): number | undefined {
  const segment = globalData.studyPageCurrent
  globalData.studyPageCurrent = undefined
  return segment
}
