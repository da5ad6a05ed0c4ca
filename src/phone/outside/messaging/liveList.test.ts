import { expect, test, vi } from 'vitest'
import { liveList } from './liveList'
import type { ImConversation } from './records'

const one = (conversationID: string, lastTime: number, isPinned = false) =>
  ({ conversationID, isPinned, lastMessage: { lastTime } }) as ImConversation

test('pinned conversations stand first, then the newest, whatever happens', async () => {
  vi.useFakeTimers()
  const { conversations, begin, hear } = liveList()
  const ids = async () => {
    await vi.advanceTimersByTimeAsync(100)
    return conversations.value?.map(({ conversationID }) => conversationID).join('')
  }
  begin([one('a', 1), one('b', 3), one('p', 0, true)])
  expect(await ids()).toBe('pba')
  hear(one('a', 4))
  hear(one('n', 5))
  expect(await ids()).toBe('pnab')
  hear({ conversationID: 'n' })
  hear(one('b', 3, true))
  expect(await ids()).toBe('bpa')
  begin(undefined)
  expect(await ids()).toBeUndefined()
  vi.useRealTimers()
})
