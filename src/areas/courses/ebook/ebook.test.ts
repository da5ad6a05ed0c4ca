import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { chapterMarks, resultOfEbookTap, type EbookTapResult } from './chapterTap'
import { lastRead, markRead } from './lastRead'
import { masked } from './masked'
import type { EbookChapter } from './types'

const chapter: EbookChapter = {
  id: 1,
  name: '无菌技术',
  ebook_type: 1,
  try_num: 0,
  share_status: 0,
  lock_status: 0,
}

test.each<[fields: Partial<EbookChapter>, result: EbookTapResult, marks: string]>([
  [{}, 'buy', 'lock'],
  [{ try_num: 1 }, 'open', ''],
  [{ share_status: 1 }, 'buyOrShare', 'share lock'],
  [{ share_status: 1, try_num: 1 }, 'open', 'share lock'],
  [{ share_status: 1, lock_status: 1 }, 'open', ''],
  [{ lock_status: 1 }, 'buy', ''],
])('a chapter with %o of a book that is not owned', (fields, result, marks) => {
  const { canShare, isLocked } = chapterMarks({ ...chapter, ...fields })
  expect(resultOfEbookTap({ ...chapter, ...fields }, false)).toBe(result)
  expect([canShare && 'share', isLocked && 'lock'].filter(Boolean).join(' ')).toBe(marks)
  expect(resultOfEbookTap({ ...chapter, ...fields }, true)).toBe('open')
})

beforeEach(() => localStorage.clear())

test('each book has one place to go on, and a folder knows its own only', () => {
  const [folder, other, inside] = [
    { ...chapter, id: 5 },
    { ...chapter, id: 6 },
    { ...chapter, id: 51 },
  ]
  markRead(9, other)
  markRead(7, folder)
  markRead(7, inside, 5)
  expect([lastRead(7), lastRead(7, 5), lastRead(7, 6)]).toEqual([5, 51, undefined])
  markRead(7, other)
  markRead(7, inside, 5)
  expect([lastRead(7), lastRead(7, 5), lastRead(9)]).toEqual([6, undefined, 6])
  expect(storage.get('book')).toHaveLength(2)
})

const red = 'rgb(255, 0, 0)'
test.each([
  ['on an iPhone', red, false, `color: ${red};background:${red}; fill: rgb(0, 0, 9)`],
  ['on Android', red, true, 'color: #ff0000;background:#ff0000; fill: #ff0000;background:#ff0000'],
  ['without a colour', '', true, `color: ${red}; fill: rgb(0, 0, 9)`],
])('key words turn into bars %s', (_, color, onAndroid, expected) => {
  expect(masked(`color: ${red}; fill: rgb(0, 0, 9)`, color, onAndroid)).toBe(expected)
})
