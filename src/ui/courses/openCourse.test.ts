import { expect, test, vi } from 'vitest'
import * as pages from '@/phone/pages'
import { Page } from '@/phone/pages/page'
import { courseTarget, openCourse, type ListedCourse } from './openCourse'

test.each<[course: Partial<ListedCourse>, from: 'orders' | 'order' | undefined, route: string]>([
  [{ buy_status: 0, type: 3 }, undefined, 'pages1/index/goodsDetail/goodsDetail'],
  [{ buy_status: 2 }, undefined, 'pages1/index/goodsDetail/goodsDetail'],
  [{ type: 4, temp_type: 1 }, undefined, 'pages1/video_list/video_list'],
  [{ type: 7 }, undefined, 'pages1/books/books'],
  [{ type: 1, temp_type: 1 }, undefined, 'pages1/topic_list/topic_list'],
  [{ type: 6, temp_type: 2 }, undefined, 'pages1/topic_list/unfold_list'],
  [{ type: 3, v3_is: 1 }, 'orders', 'pages3/courseScheduleDetail/courseScheduleDetail'],
  [{ type: 1, v3_is: 1 }, 'orders', 'pages3/courseScheduleDetail/courseScheduleDetail'],
  [{ type: 7 }, 'orders', 'pages3/courseScheduleDetail/courseScheduleDetail'],
  [{ type: 4, show_v3_status: 1 }, 'orders', 'pages1/video_list/video_list'],
  [{ type: 4, show_v3_status: 1 }, 'order', 'pages3/courseScheduleDetail/courseScheduleDetail'],
  [{ type: 2, show_v3_status: 1 }, 'order', 'pages3/courseScheduleDetail/courseQuestionDetail'],
  [{ type: 7, show_v3_status: 1 }, 'order', 'pages1/books/books'],
])('the course %o from %s opens %s', (course, from, route) => {
  expect(courseTarget({ id: 5, buy_status: 1, ...course }, { from })[0]).toBe(route)
})

test('a class tells the video catalogue who studies there, a list of goods tells what is paid', () => {
  const course = { course_id: 5, course_type: 3 }
  expect(courseTarget({ ...course, buy_status: 1 }, { svip: 1 })[1]).toEqual({ id: 5, svip: 1 })
  const query = { id: 5, type: 1, payType: 2 }
  expect(courseTarget({ ...course, buy_status: 0 }, { payType: 2 })[1]).toEqual(query)
})

test('a course whose row has a number of its own opens by the number of the course', () => {
  const row = { id: 70, course_id: 5, course_type: 3, buy_status: 1 }
  expect(courseTarget(row)[1]).toEqual({ id: 5 })
})

test('a question bank opens as its goods page knows it where a page is not told how it lists its chapters', async () => {
  const page = new Page('pages/set/set', {}, {}, () => {})
  page.place(true, true)
  vi.spyOn(pages, 'currentPage').mockReturnValue(page)
  const opened = vi.spyOn(pages, 'navigateTo').mockReturnValue(true)
  const sold = { code: 1, msg: '', data: { info: { id: 5, type: 6, temp_type: 1, buy_status: 0 } } }
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(sold)))
  openCourse({ id: 5, type: 6, buy_status: 1 })
  await expect.poll(() => opened.mock.lastCall).toEqual(['pages1/topic_list/topic_list', { id: 5 }])
})
