import { expect, test } from 'vitest'
import { findChosen, titleOf } from './choice'
import type { SubjectChoice } from './subjects'

const subject = (id: number, title: string) => ({ id, title })
const categories = [
  { id: 1, title: '护理', children: [subject(11, '护士资格'), subject(12, '护师')] },
  { id: 26, title: '事业单位', children: [subject(261, '护理学'), subject(11, '护士')] },
  { id: 3, title: '药师', children: [subject(12, '西药师'), subject(31, '中药师')] },
]

test.each<[what: string, choice: SubjectChoice, title: string | undefined]>([
  ['the last category that holds the subject names it', { basic_id: 11 }, '事业单位-护士'],
  ['a subject by itself', { basic_id: 31 }, '中药师'],
  ['a category with its subject', { basic_id: 26, city_id: 261 }, '事业单位-护理学'],
  ['a subject found through its category counts in later ones too', { basic_id: 1, city_id: 12 }, '西药师'],
  ['a category without that subject', { basic_id: 3, city_id: 99 }, undefined],
  ['nothing chosen', { basic_id: '', city_id: '' }, undefined],
])('%s', (_, choice, title) => {
  const chosen = findChosen(categories, choice)
  expect(chosen && titleOf(chosen)).toBe(title)
})
