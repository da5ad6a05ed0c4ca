import { expect, test } from 'vitest'
import { pageOfArticle, sameCategories, splitFeatured } from './news'
import type { NewsArticle } from './types'

test('five featured articles go into the carousel, all others stay in the list in their order', () => {
  const articles = Array.from({ length: 9 }, (_, id) => ({ id, top: id % 8 ? 1 : 0 }) as NewsArticle)
  const { carousel, rest } = splitFeatured(articles)
  expect(carousel.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5])
  expect(rest.map(({ id }) => id)).toEqual([0, 6, 7, 8])
})

test('an article tells in which ten it stands, carousel included', () => {
  expect([pageOfArticle(6, 3), pageOfArticle(7, 3), pageOfArticle(12, 3)]).toEqual([1, 2, 2])
})

test('categories are the same while their names and number are', () => {
  const [a, b, renamed] = ['动态', '经验', '政策'].map((name, id) => ({ id, name })) as [
    { id: number; name: string },
    { id: number; name: string },
    { id: number; name: string },
  ]
  expect(sameCategories([a, b], [{ ...a }, b])).toBe(true)
  expect([sameCategories([a, b], [a]), sameCategories([a, b], [a, renamed])]).toEqual([false, false])
})
