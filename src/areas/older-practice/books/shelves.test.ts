import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/phone/pages'
import { older, oldest, type Shelf, type Tapped } from './shelves'

vi.mock('@/phone/pages')

const chapter: Tapped = { name: '循环系统', course_id: 1, chapter_id: 11, type: 0 }
const summary = (type: number): Tapped => ({ name: '高频', course_id: 0, chapter_id: 0, type })

/** Where each of the things that can be done with a row leads. */
function roads(shelf: Shelf, tab: number, row: Tapped) {
  vi.mocked(navigateTo).mockClear()
  for (const mode of shelf.modes(shelf.books[tab]!, row, 2026)) mode.start()
  return vi.mocked(navigateTo).mock.calls.map(([route, query]) => [route.split('/').at(-1), query])
}

test('a row of the older books leads on with everything that tells its questions', () => {
  const row = { course_id: 1, chapter_id: 11, titles: '循环系统', type: 0, year: 2026 }
  const wrong = { ...row, title: '错题', typeindex: 1, showType: 1 }
  expect(roads(older, 0, chapter)).toEqual([
    ['errRedo', wrong],
    ['lookErr', wrong],
  ])
  expect(roads(older, 2, chapter)).toEqual([
    ['errRedo', { ...row, title: '收藏', typeindex: 3, showType: 3 }],
  ])

  const top = { course_id: 0, chapter_id: 0, title: '笔记', titles: '高频', showType: 2 }
  expect(roads(older, 1, summary(4))).toEqual([['errRedo', { ...top, type: 4 }]])
  const asked = { ...top, type: 7, typeindex: 2, year: 2026 }
  expect(roads(older, 1, summary(7))).toEqual([
    ['errRedo', asked],
    ['lookErr', asked],
  ])
})

test('a row of the oldest books leads to its review, and a wrong chapter also to the browser', () => {
  const row = { course_id: 1, chapter_id: 11, title: '循环系统' }
  expect(roads(oldest, 0, chapter)).toEqual([
    ['test_list', { ...row, showType: 0 }],
    ['lookErr', { ...row, titles: '循环系统', type: 0, showType: 1 }],
  ])
  expect(roads(oldest, 1, chapter)).toEqual([['test_list', { ...row, showType: 1 }]])
  expect(roads(oldest, 0, summary(3))).toEqual([['test_list', { type: 3, showType: 0, title: '高频' }]])
})
