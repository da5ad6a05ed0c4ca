import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { vipLook } from './vipLook'

beforeEach(() => localStorage.clear())

test.each<[svip: number | string, stored: unknown, look: 0 | 1]>([
  [1, undefined, 1],
  ['1', '0', 1],
  [1, 0, 0],
  [0, 1, 0],
])('a user with svip %o who has stored %o', (svip, stored, look) => {
  session.start({ id: 1, svip })
  if (stored !== undefined) storage.setText('svip', JSON.stringify(stored))
  expect([vipLook(), storage.get('svip')]).toEqual([look === 1, look])
})
