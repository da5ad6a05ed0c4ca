import { expect, test } from 'vitest'
import type { CourseRow } from '@/ui/recordTree'
import { mark, selectedRows, toggle } from './recordTree'

const row = (id: number) => ({ id, name: '', total_num: 1 })

function open(): CourseRow {
  const [a, b] = [row(11), row(12)]
  const children = [
    { ...row(1), children: [a, b] },
    { ...row(2), children: [] },
  ]
  return { id: 1, title: 'course', total_num: 3, children }
}
const ids = (...courses: CourseRow[]) => selectedRows(courses).map(({ id }) => id)

test('what is selected are the rows that open a card, never those above them', () => {
  const course = open()
  const [chapter, alone] = course.children!
  const [a, b] = chapter!.children!

  toggle(a!, chapter!, course)
  expect([chapter!.isSelect, course.isSelect]).toEqual([false, false])
  toggle(b!, chapter!, course)
  expect([chapter!.isSelect, course.isSelect]).toEqual([true, false])
  toggle(alone!, course)
  expect(course.isSelect).toBe(true)
  expect(ids(course)).toEqual([11, 12, 2])

  toggle(a!, chapter!, course)
  expect([chapter!.isSelect, course.isSelect]).toEqual([false, false])
  expect(ids(course)).toEqual([12, 2])
})

test('a course whose chapters were never loaded stands for nothing', () => {
  const course: CourseRow = { id: 2, title: 'closed', total_num: 5 }
  toggle(course)
  expect(ids(course)).toEqual([])
  course.children = open().children
  mark(course, true)
  expect(ids(course)).toEqual([11, 12, 2])
})
