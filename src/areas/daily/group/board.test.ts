import { expect, test } from 'vitest'
import { boardRows, freePlaces, placed } from './board'
import type { BoardEntry, GroupMember } from './types'

const entry = (name: string) => ({ name, avatars: [] }) as unknown as BoardEntry
const members = [{ avatar: 'a' }, { avatar: 'b' }] as GroupMember[]

test('the own group stands first with its own place, once, and the others count from 1', () => {
  const reply = { mine: { ...entry('own'), rank_num: 26 }, lists: [entry('x'), entry('y')], total_page: 3 }
  const rows = [1, 2].flatMap(page => boardRows(reply, page, members))
  expect(placed(rows).map(({ name, place }) => `${place} ${name}`)).toEqual([
    '26 own',
    '1 x',
    '2 y',
    '3 x',
    '4 y',
  ])
  expect(rows[0]!.avatars).toEqual(['a', 'b'])
  expect(placed(boardRows({ ...reply, mine: null }, 1, members))[0]).toMatchObject({ name: 'x', place: 1 })
})

test('a small group shows one or two free places', () => {
  expect([1, 2, 3, 4, 5].map(freePlaces)).toEqual([2, 2, 1, 0, 0])
})
