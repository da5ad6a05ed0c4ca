import { expect, test } from 'vitest'
import { written } from './ways'

const data = { sum: 1, code: '2', note: '', rows: ['a', 'b'], none: [], refund: {} }

test('each way of writing changes what it is about, and nothing else', () => {
  const changed = {
    plain: {},
    texts: { sum: '1' },
    digits: { code: 2 },
    nulls: { note: null, none: null },
    absent: { none: undefined },
    gaps: { rows: { 1: 'a', 3: 'b' }, refund: [] },
  }
  const inWay = (name: string, path = '') => written(data, { name: `${name}.1`, orders: [] }, path)
  for (const [way, fields] of Object.entries(changed)) expect(inWay(way), way).toEqual({ ...data, ...fields })

  const replies = [...'abcdefghi'].map(path => JSON.stringify(inWay('mixed', path)))
  expect(new Set(replies).size, 'endpoints of "mixed" differ').toBe(Object.keys(changed).length)
})
