import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { keepProfile } from './profile'
import type { UserProfile } from './types'

const profile = (fields: Partial<UserProfile>) =>
  ({
    id: 1,
    nickname: '小林',
    mobile: '138****0001',
    mobile_full: '13800000001',
    svip: 0,
    ...fields,
  }) as UserProfile

beforeEach(() => {
  localStorage.clear()
  session.start({ id: 1, token: 'a', mobile: '13900000000' })
})

test('the user has the new name, and keeps a number that forms accept, also when the profile has none', () => {
  for (const mobile of ['', '139****0000']) {
    keepProfile(1, profile({ mobile, mobile_full: '' }))
    expect(session.user).toMatchObject({ nickname: '小林', mobile: '13900000000' })
  }
  keepProfile(1, profile({}))
  expect(session.user?.mobile).toBe('13800000001')
})

test('a profile that arrives after its user left changes nothing', () => {
  session.start({ id: 2, token: 'b', mobile: '13700000000' })
  keepProfile(1, profile({ svip: 1 }))
  expect(session.user).toEqual({ id: 2, token: 'b', mobile: '13700000000' })
  expect([storage.get('svip'), storage.get('userInfo')]).toEqual([undefined, undefined])
})
