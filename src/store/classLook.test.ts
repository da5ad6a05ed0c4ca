import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { classLook, keepMembership } from './classLook'
import { session } from './session'

beforeEach(() => localStorage.clear())

test.each<[svip: number, stored: unknown, isOn: boolean]>([
  [1, undefined, true],
  [1, '0', true],
  [1, 0, false],
  [0, 1, false],
])('a user with svip %o who has stored %o', (svip, stored, isOn) => {
  session.start({ id: 1, svip })
  if (stored !== undefined) storage.setText('svip', JSON.stringify(stored))
  expect(classLook.isOn).toBe(isOn)
})

test('a new member gets the look, a later choice stays, and leaving the class ends it', () => {
  session.start({ id: 1 })
  expect([keepMembership(1, 1), classLook.isOn]).toEqual([true, true])
  classLook.switch(false)
  expect([keepMembership(1, 1), classLook.isOn]).toEqual([false, false])
  classLook.switch(true)
  expect([keepMembership(1, 0), classLook.isOn]).toEqual([false, false])
})
