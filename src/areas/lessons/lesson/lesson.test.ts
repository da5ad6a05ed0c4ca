import { beforeEach, expect, test, vi } from 'vitest'
import { getLocalVideoProgress } from '@/store/resumePoints'
import * as requests from '../requests'
import type { LessonItem, LessonVideo } from '../types'
import { badgesOf, lengthText, seenRate } from './badges'
import { startOf } from './film'
import { firstLesson } from './firstLesson'
import { followLesson } from './progress'

vi.mock('../requests')
const service = vi.mocked(requests)

const lesson = (id: number, fields: Partial<LessonItem> = {}) =>
  ({ id, video_length: 754, view_max: 0, view_rate: 0, try_num: 0, lock_status: 1, ...fields }) as LessonItem
const video = { encrypt: '' } as LessonVideo

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
})

test('a chapter opens with the lesson that was asked for, then with the one that was left, then with the first', () => {
  const lessons = [lesson(1), lesson(2), lesson(3)]
  const opens = (asked?: string, left?: number | string) => {
    const { lesson, wasLeft } = firstLesson(lessons, asked, left)!
    return [lesson.id, wasLeft]
  }
  expect([opens('3', 2), opens('9', 2), opens(undefined, 2)]).toEqual([
    [3, false],
    [1, false],
    [2, true],
  ])
  expect([opens(undefined, '2'), opens()]).toEqual([
    [1, false],
    [1, false],
  ])
})

test.each([
  { mark: undefined, view_length: 90, view_rate: 50, byMark: 90, byService: 90 },
  { mark: undefined, view_length: 90, view_rate: '99.5', byMark: 0, byService: 90 },
  { mark: 30, view_length: 90, view_rate: 99, byMark: 30, byService: 90 },
  { mark: 0, view_length: 90, view_rate: 50, byMark: 0, byService: 90 },
  { mark: undefined, view_length: 6, view_rate: 1, byMark: 6, byService: 0 },
])(
  'a lesson left at $mark on the phone, $view_length elsewhere goes on',
  ({ byMark, byService, ...left }) => {
    expect([startOf(left, true), startOf(left)]).toEqual([byMark, byService])
  },
)

test('the phone marks the place every few seconds and after a jump back', () => {
  const followed = followLesson(lesson(1), video, 0)
  const marks = [10, 11.5, 12, 13.9, 14.2, 100, 50, 50.6].map(seconds => {
    followed.at(seconds)
    return getLocalVideoProgress(1)
  })
  expect(marks).toEqual([10, 10, 10, 10, 14, 100, 50, 50].map(seek => ({ seek })))
})

test('the service hears of a lesson when it is left: once, unless it was lost, and not after its end', async () => {
  const left = lesson(1)
  const followed = followLesson(left, video, 0)
  await followed.leave()
  expect(service.reportStudy).not.toHaveBeenCalled()

  followed.at(377)
  service.reportStudy.mockResolvedValueOnce(undefined).mockResolvedValue({ rate: 50 })
  for (let times = 0; times < 3; times++) await followed.leave()
  expect(service.reportStudy.mock.calls).toEqual(Array(2).fill([{ id: 1, definition: '', seconds: 377 }]))
  expect([left.view_rate, seenRate(left)]).toEqual([50, '50.00'])

  service.reportEnd.mockResolvedValue(null)
  await followed.end()
  await followed.leave()
  expect(service.reportStudy).toHaveBeenCalledTimes(2)
  expect([seenRate(left), getLocalVideoProgress(1)]).toEqual(['100.00', { seek: 0 }])
})

test('the end of a row tells what can be done with its lesson', () => {
  const now = { isCurrent: false, isPlaying: false, isSingle: true, isFromChannel: false }
  const closed = lesson(1, { lock_status: 0 })
  const trial = lesson(1, { lock_status: 0, try_num: 60 })
  const playing = { ...now, isCurrent: true, isPlaying: true }
  expect(badgesOf(closed, now)).toEqual(['price'])
  expect(badgesOf(closed, { ...now, isSingle: false })).toEqual(['locked'])
  expect(badgesOf(lesson(1), { ...now, isFromChannel: true })).toEqual(['locked'])
  expect([badgesOf(trial, now), badgesOf(trial, playing), badgesOf(lesson(1), playing)]).toEqual([
    ['trial'],
    [],
    ['playing'],
  ])
  expect([754, 60, 45].map(lengthText)).toEqual(['12分34秒', '1分0秒', '45秒'])
  expect(seenRate(lesson(1, { view_max: 900 }))).toBe('100.00')
})
