import { expect, test } from 'vitest'
import { classContent, courseContent, markOf } from './card'
import type { ClassEntry, CourseEntry, Offered } from './types'

test.each([
  ['看直播', { buy_status: 0, has_live: 1, try_status: 1 }],
  ['可试学', { buy_status: 0, has_live: 0, try_status: 1 }],
  [undefined, { buy_status: 0, has_live: 0, try_status: 0 }],
  ['直播中', { buy_status: 1, has_live: 1, live_status: 1 }],
  ['可预约', { buy_status: 1, has_live: 1, live_status: 0, appointment: 0 }],
  ['已预约', { buy_status: 1, has_live: 1, live_status: 0, appointment: 1 }],
  ['可回放', { buy_status: 1, has_live: 1, live_status: 3 }],
  [undefined, { buy_status: 1, has_live: 1, live_status: 2 }],
  [undefined, { buy_status: 1, has_live: 0, try_status: 1 }],
])('the mark is %s for %o', (text, offer) => {
  expect(markOf(offer as Offered)?.text).toBe(text)
})

test('what an entry holds is counted without its empty parts', () => {
  const ofClass = (video_course_num: number, exam_course_num: number) =>
    classContent({ video_course_num, exam_course_num } as ClassEntry)
  expect([ofClass(3, 2), ofClass(0, 2), ofClass(0, 0)]).toEqual(['共3门课程+2套题库', '共2套题库', ''])
  expect(courseContent({ chapter_num: 0, chapter_node_num: 9 } as CourseEntry)).toBe('共9节内容')
})
