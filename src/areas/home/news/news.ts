import type { NewsArticle, NewsCategory } from './types'

/** Up to five featured articles stand in the carousel, all others in the list. */
export function splitFeatured(articles: readonly NewsArticle[]) {
  const carousel = articles.filter(({ top }) => top === 1).slice(0, 5)
  return { carousel, rest: articles.filter(article => !carousel.includes(article)) }
}

/** The article page is told where its article stands, in pages of ten. */
export function pageOfArticle(index: number, inCarousel: number): number {
  return Math.floor((index + inCarousel) / 10) + 1
}

export function sameCategories(a: readonly NewsCategory[], b: readonly NewsCategory[]): boolean {
  return a.length === b.length && a.every(({ name }, index) => name === b[index]!.name)
}
