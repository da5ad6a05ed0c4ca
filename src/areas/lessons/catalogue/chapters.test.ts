import { expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import type { VideoChapter, VideoCourse } from '../types'
import { trialsOf } from './chapters'
import { catalogueKinds } from './catalogueKinds'

const chapter = (id: number, fields: Partial<VideoChapter> = {}): VideoChapter => {
  return { id, name: '', node_num: 1, lock_status: 0, ...fields }
}
const course = { id: 5, node_num: 9, buy_status: 0 } as VideoCourse

test('trials are counted for people who have not bought', () => {
  const offered = { try_num: 4, node_type: 1 }
  expect(trialsOf(chapter(1, offered), course)).toBe(4)
  expect(trialsOf(chapter(1, { ...offered, node_type: 2 }), course)).toBe(1)
  expect(trialsOf(chapter(1, { ...offered, lock_status: 1 }), course)).toBe(0)
  expect(trialsOf(chapter(1, offered), { ...course, buy_status: 1 })).toBe(0)
})

test('the lesson page that plays by itself is told how much was studied', () => {
  const open = () => catalogueKinds.paid.pageOf(chapter(7, { view_rate: '37.5' }), course, [chapter(7)])
  const query = { course_id: 5, chapter_id: 7, total_length: 1, node_num: 9 }
  expect(open()).toEqual(['pages1/video_list/video_look', query])
  storage.set('videoTypePlay', 3)
  expect(open()).toEqual(['pages1/video_list/video_look_new', { ...query, studyTime: '37.50' }])
})
