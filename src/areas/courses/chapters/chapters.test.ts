import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import type { CourseChapter } from '../types'
import { resultOfTap, type TapResult } from './chapterTap'
import { continueMarker, setContinueMarker } from './continueMarker'

const chapter = (given: Partial<CourseChapter>): CourseChapter => ({
  id: 1,
  name: '护理程序',
  course_id: 101,
  buy_status: 1,
  done_num: 0,
  exam_num: 12,
  ...given,
})
const open = chapter({})
const locked = chapter({ buy_status: 0 })
const empty = chapter({ exam_num: 0 })
const parent = chapter({ buy_status: 0, children: [locked] })

test.each<[what: string, chapter: CourseChapter, isChild: boolean, signedIn: boolean, result: TapResult]>([
  ['a chapter with sub-chapters unfolds for everybody', parent, false, false, 'fold'],
  ['a chapter wants a user', open, false, false, 'login'],
  ['a sub-chapter, too', open, true, false, 'login'],
  ['a locked chapter', locked, false, true, 'unlock'],
  ['a locked sub-chapter', locked, true, true, 'unlock'],
  ['an empty chapter', empty, false, true, 'empty'],
  ['an empty sub-chapter opens all the same', empty, true, true, 'questionCard'],
  ['an open chapter', open, false, true, 'questionCard'],
])('%s', (_, tapped, isChild, signedIn, result) => {
  expect(resultOfTap(tapped, isChild, signedIn)).toBe(result)
})

beforeEach(() => localStorage.clear())

test('each course has one place to go on, for each user', () => {
  setContinueMarker(7, { id1: 3, id2: 5, id3: 12 })
  setContinueMarker(7, { id1: 4, id2: 1, id3: '' })
  setContinueMarker(7, { id1: 3, id2: 7, id3: '' })

  expect(storage.get('continueIconCache7')).toEqual([
    { id1: 3, id2: 7, id3: '' },
    { id1: 4, id2: 1, id3: '' },
  ])
  expect(continueMarker(7, 3)?.id2).toBe(7)
  expect(continueMarker(8, 3)).toBeUndefined()
})
