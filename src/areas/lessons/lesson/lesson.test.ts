import { beforeEach, expect, test, vi } from 'vitest'
import * as requests from '../requests'
import type { LessonItem, LessonVideo } from '../types'
import { badgesOf, seenRate } from './badges'
import { sourceOf, startOf } from './film'
import { findFilm } from './findFilm'
import { firstLesson } from './firstLesson'
import { playModes } from './playModes'
import { studiedPlace } from './progress'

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
  const opens = (asked?: number, left?: number) => {
    const { lesson, wasLeft } = firstLesson(lessons, asked, left)!
    return [lesson.id, wasLeft]
  }
  expect([opens(3, 2), opens(9, 2), opens(undefined, 2)]).toEqual([
    [3, false],
    [1, false],
    [2, true],
  ])
  expect([opens(undefined, 9), opens()]).toEqual([
    [1, false],
    [1, false],
  ])
})

test('the service says where a lesson goes on, unless it was seen to its end or hardly begun', () => {
  const starts = [
    [90, 50],
    [90, '99.5'],
    [6, 1],
  ] as const
  expect(starts.map(([length, rate]) => startOf(length, rate, true))).toEqual([90, 0, 6])
  expect(starts.map(([length, rate]) => startOf(length, rate))).toEqual([90, 90, 0])
})

test('without a credential a film plays by its address, unless the video service has encrypted it', async () => {
  service.credential.mockResolvedValue({ code: 0, msg: '购买后观看', data: null, requestFail: true })
  const find = (film: Partial<LessonVideo>) => {
    service.video.mockResolvedValue({ info: { id: 1, ...film } as LessonVideo })
    return findFilm(1, { ...playModes.native, playsDownloads: false }, () => {})
  }
  expect(await find({ video_url: '/a.mp4', encrypt: '' })).toMatchObject({ video: { video_url: '/a.mp4' } })
  for (const closed of [{ video_url: '/a.m3u8', encrypt: 'AliyunVoDEncryption' }, { video_url: '' }])
    expect(await find(closed)).toMatchObject({ msg: '购买后观看' })
})

test('a row shows what the service says of its lesson, also when its end is told late', async () => {
  const row = lesson(1)
  const place = studiedPlace(row, video)
  place.at(377.8)
  service.reportStudy.mockResolvedValue({ rate: 50 })
  await place.tell()
  expect(service.reportStudy).toHaveBeenCalledExactlyOnceWith({ id: 1, definition: '', seconds: 377 })
  expect([row.view_rate, seenRate(row)]).toEqual([50, '50.00'])

  service.reportEnd.mockResolvedValueOnce(undefined).mockResolvedValue(null)
  place.ended()
  await place.tell()
  expect(service.reportEnd).toHaveBeenCalledTimes(2)
  expect([row.view_rate, seenRate(row)]).toEqual([100, '100.00'])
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
  expect(seenRate(lesson(1, { view_max: 900 }))).toBe('100.00')
})

test('a film in pieces plays in the qualities that have an address, and by its own where none has', () => {
  const inPieces = { encrypt: 'HLSEncryption', video_url: '/film.mp4' } as LessonVideo
  const [none, some] = ['', '/fd.m3u8'].map(PlayURL => ({ Definition: 'FD', PlayURL }))
  expect(sourceOf(inPieces, [none!, some!])).toEqual([{ name: 'FD', address: '/fd.m3u8' }])
  expect(sourceOf(inPieces, [none!])).toBe('/film.mp4')
})
