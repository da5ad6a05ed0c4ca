import type { CatalogueCourse } from './catalogue'
import { lessonsOf, videoCourse } from '../lessons/courses'
import { courseById, total } from './banks'
import { ebookChapters } from './ebookChapters'

/** The fields that every page with a course for sale needs. */
export const saleOf = ({ price, index }: Pick<CatalogueCourse, 'price' | 'index'>) => ({
  price,
  original_price: price === '0.00' ? '99.00' : (Number(price) * 1.5).toFixed(2),
  badge_type: [1, 2, 0, 0, 0][index % 5]!,
  sale_num: Math.max(86, 12345 - index * 389),
})

/** How much there is in a course: chapters, what stands in them, and questions. */
export function amountOf({ id }: Pick<CatalogueCourse, 'id'>) {
  const video = videoCourse(id)
  if (video) {
    const lessons = lessonsOf(video)
    const exam_num = total(lessons, lesson => lesson.exam_num)
    return { chapter_num: video.chapters.length, chapter_node_num: lessons.length, exam_num }
  }
  const bank = courseById(id)?.chapters ?? []
  const chapters: { children: unknown[] }[] = ebookChapters(id) ?? bank
  return {
    chapter_num: chapters.length,
    chapter_node_num: total(chapters, ({ children }) => children.length || 1),
    exam_num: total(bank, ({ exam_num }) => exam_num),
  }
}
