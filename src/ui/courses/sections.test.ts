import { expect, test } from 'vitest'
import { sectionsOf } from './sections'

test('the first chapter decides whether there are sections; each gathers its chapters', () => {
  const numbers = (...sections: number[]) =>
    sectionsOf(sections.map((section_no, id) => ({ id, section_no }))).map(({ no, chapters }) => [
      no,
      chapters.map(({ id }) => id),
    ])
  expect([numbers(0, 1), numbers()]).toEqual([[], []])
  expect(numbers(3, 0, 3)).toEqual([
    [3, [0, 2]],
    [0, [1]],
  ])
})
