import { expect, test } from 'vitest'
import { courseTarget, type ListedCourse } from './openCourse'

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
