import { expect, test } from 'vitest'
import { sortBanners } from './main/adverts'
import type { HomeBanner } from './main/types'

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
