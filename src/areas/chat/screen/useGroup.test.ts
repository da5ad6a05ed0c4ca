import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, ref, type ComputedRef } from 'vue'
import {
  messaging,
  MessagingFailure,
  type ImGroupMember,
  type ImGroupProfile,
  type ImMessage,
} from '@/phone/outside/messaging'
import { overlays } from '@/phone/overlays'
import { Page, pageKey } from '@/phone/pages/page'
import { store } from '@/store'
import { bus } from '@/store/bus'
import { useGroup } from './useGroup'
import { useMute } from './useMute'

vi.mock('@/store/messaging', () => ({ connected: async () => true }))
const getProfile = vi.spyOn(messaging, 'getGroupProfile')
const settle = () => vi.advanceTimersByTimeAsync(0)

const self = ref<Partial<ImGroupMember>>()
let muted: ComputedRef<string | undefined>
let group: ReturnType<typeof useGroup>

async function open(profile: Partial<ImGroupProfile>): Promise<Page> {
  getProfile.mockResolvedValue({ name: '一班', muteAllMembers: false, ...profile } as ImGroupProfile)
  const page = new Page('pages/set/set', {}, {}, () => {})
  const setup = () => {
    group = useGroup('8')
    muted = useMute(
      () => group.value,
      () => self.value as never,
    )
  }
  const app = createApp({ setup, render: () => null })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
  page.place(true, true)
  page.setMounted()
  await settle()
  return page
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 })
  store.imStatus = 1
  self.value = undefined
})
afterEach(() => void vi.useRealTimers())

test('somebody who may not write is told why, until they may', async () => {
  await open({})
  expect(muted.value).toBeUndefined()
  self.value = { role: 'Member', muteUntil: 1003 }
  await settle()
  expect(muted.value).toBe('禁言中')
  await vi.advanceTimersByTimeAsync(3000)
  expect(muted.value).toBeUndefined()

  const tip = (newGroupProfile: object, conversationID = 'GROUP8') =>
    bus.emit('received', [
      {
        type: 'TIMGroupTipElem',
        conversationID,
        payload: { operationType: 6, newGroupProfile },
      } as ImMessage,
    ])
  tip({ muteAllMembers: 1 }, 'GROUP9')
  expect(muted.value).toBeUndefined()
  tip({ muteAllMembers: 1 })
  tip({ groupName: '二班' })
  expect([muted.value, group.value!.name]).toEqual(['全体禁言中', '二班'])
  self.value = { role: 'Admin', muteUntil: 0 }
  expect(muted.value).toBeUndefined()
})

test('while all are muted nobody writes before the service has said who they are', async () => {
  await open({ muteAllMembers: true })
  expect(muted.value).toBe('全体禁言中')
})

test('a change that the user has made on another page is there on return', async () => {
  const page = await open({})
  getProfile.mockRejectedValueOnce(new MessagingFailure(10007, ''))
  for (const name of ['一班', '三班']) {
    page.place(false, true)
    page.place(true, true)
    await settle()
    expect(group.value!.name).toBe(name)
    getProfile.mockResolvedValue({ name: '三班' } as ImGroupProfile)
  }
  expect(overlays.toast?.text).toBe('您不是该群成员')
})
