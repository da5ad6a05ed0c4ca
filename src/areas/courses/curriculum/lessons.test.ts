import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import type { LessonNode } from '../types'
import { isOpen, lessonPage, marksOf } from './lessons'

const lesson: LessonNode = { id: 7, name: '静脉输液', course_id: 12, try_num: 0, free_status: 0 }

beforeEach(() => localStorage.clear())

test.each<[what: string, fields: Partial<LessonNode>, owned: boolean, opens: boolean, marks: string]>([
  ['locked', {}, false, false, 'lock'],
  ['on trial', { try_num: 1 }, false, true, 'lock trial'],
  ['free', { free_status: 1, try_num: 1 }, false, true, ''],
  ['bought', { try_num: 1 }, true, true, ''],
])('a lesson that is %s', (_, fields, owned, opens, marks) => {
  const node = { ...lesson, ...fields }
  const { isLocked, canTry } = marksOf(node, owned)
  expect(isOpen(node, owned)).toBe(opens)
  expect([isLocked && 'lock', canTry && 'trial'].filter(Boolean).join(' ')).toBe(marks)
})

test('a lesson opens in the player of the person, who sees how far they are', () => {
  const chapters = [2, 1].map(count => ({
    ...lesson,
    id: 3,
    children: Array(count).fill(lesson) as LessonNode[],
  }))
  const watched = { ...lesson, view_length: 300, video_length: 1200 }
  const query = { course_id: 12, chapter_id: 7, studyTime: '25.00', total_length: 2, node_num: 3 }
  expect(lessonPage(watched, chapters)).toEqual(['pages1/video_list/video_look', query])

  storage.set('videoTypePlay', 3)
  expect(lessonPage(lesson, [lesson])[0]).toBe('pages1/video_list/video_look_new')
  storage.set('videoTypePlay', 1)
  session.start({ id: 1, tourist: 1 })
  const [route, { studyTime }] = lessonPage(lesson, [lesson])
  expect([route, studyTime]).toEqual(['pages1/video_list/video_look_new', '0.00'])
})
