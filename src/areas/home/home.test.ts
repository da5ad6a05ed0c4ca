import { expect, test } from 'vitest'
import { sortBanners } from './main/adverts'
import type { HomeBanner } from './main/types'
import { courseTarget, type OwnedCourse } from './openCourse'

test('banners go to their places by type, and of two for one place the later counts', () => {
  const banner = (id: number, type: number): HomeBanner => ({ id, type, image: '' })
  const { carousel, single } = sortBanners(
    [
      [1, 2],
      [2, 1],
      [3, 4],
      [4, 2],
      [5, 9],
      [6, 1],
    ].map(([id, type]) => banner(id!, type!)),
  )
  expect(carousel.map(({ id }) => id)).toEqual([2, 6])
  expect([single.centre?.id, single.popup, single.floating?.id]).toEqual([4, undefined, 3])
})

test.each<[course: Partial<OwnedCourse>, ebooks: boolean, route: string]>([
  [{ buy_status: 0, type: 3 }, true, 'pages1/index/goodsDetail/goodsDetail'],
  [{ buy_status: 2 }, false, 'pages1/index/goodsDetail/goodsDetail'],
  [{ type: 4, temp_type: 1 }, false, 'pages1/video_list/video_list'],
  [{ type: 7 }, true, 'pages1/books/books'],
  [{ type: 1, temp_type: 1 }, true, 'pages1/topic_list/topic_list'],
  [{ type: 6, temp_type: 2 }, true, 'pages1/topic_list/unfold_list'],
])('the course %o (e-books: %s) opens %s', (course, ebooks, route) => {
  expect(courseTarget({ id: 5, buy_status: 1, ...course }, { ebooks })[0]).toBe(route)
})
