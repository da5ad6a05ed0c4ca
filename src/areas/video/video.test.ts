import { expect, test } from 'vitest'
import { filmPageAddress } from './fullScreenFilm'
import { qualityCode, qualityName } from './qualities'
import { percentOf, stopAt } from './slider'
import { timeText } from './time'
import { dragTarget } from './useGestures'

test('the slider stops at whole steps, and nowhere outside of its range', () => {
  const range = { min: 0, max: 100, step: 1 }
  const table: [percent: number, given: object, stop: object][] = [
    [37.5, {}, { progress: 38, value: 38 }],
    [-12, {}, { progress: 0, value: 0 }],
    [130, {}, { progress: 100, value: 100 }],
    [49, { max: 10, step: 2 }, { progress: 40, value: 4 }],
    [50, { max: 3 }, { progress: 67, value: 2 }],
    [50, { min: 10, max: 20 }, { progress: 50, value: 15 }],
  ]
  for (const [percent, given, stop] of table) expect(stopAt(percent, { ...range, ...given })).toEqual(stop)
  expect([5, 15, 25].map(value => percentOf(value, { min: 10, max: 20, step: 1 }))).toEqual([0, 50, 150])
})

test('a finger across the whole picture moves by half the film, and never out of it', () => {
  expect(dragTarget(100, 100, 375, 600)).toBe(180)
  expect(dragTarget(100, -100, 375, 600)).toBe(20)
  expect(dragTarget(100, -300, 375, 600)).toBe(0)
  expect(dragTarget(580, 100, 375, 600)).toBe(600)
})

test('times have hours only when there are some', () => {
  expect([125, 3599.9, 3600, 3725, Infinity, NaN].map(timeText)).toEqual(
    ['02:05', '59:59', '01:00:00', '01:02:05', '00:00', '00:00'], // prettier-ignore
  )
})

test('a quality is known by its code and by its name', () => {
  expect(['高清', 'SD', '2K'].map(qualityCode)).toEqual(['SD', 'SD', '2K'])
  expect(['高清', 'SD', '2K'].map(qualityName)).toEqual(['高清', '高清', '2K'])
})

test('a page opened with the data of a lesson plays what it can, and nothing else', () => {
  const open = (info: object, lists: unknown = [], quality = '流畅') => {
    const query = { curdata: JSON.stringify(info), palyVideo_lists: JSON.stringify(lists) }
    return new URLSearchParams(filmPageAddress(query, quality)?.split('?')[1]).get('playurl')
  }
  const definitions = ['LD', 'SD'].map(Definition => ({ Definition, PlayURL: `/${Definition}?a=1&b=2` }))
  expect(open({ encrypt: 'AliyunVoDEncryption', video_url: '/a.mp4' })).toBe('/a.mp4')
  expect(open({ encrypt: 'HLSEncryption' }, definitions)).toBe('/LD?a=1&b=2')
  expect(open({ encrypt: 'HLSEncryption' }, definitions, '高清')).toBe('/SD?a=1&b=2')
  expect(open({ encrypt: 'HLSEncryption' }, null)).toBeNull()
  expect(open({ encrypt: '', video_url: '/a.mp4' }, definitions)).toBeNull()
  expect(filmPageAddress({ curdata: '{' }, '流畅')).toBeUndefined()
})
