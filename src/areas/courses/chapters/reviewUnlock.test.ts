import { beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { Page, pageKey } from '@/phone/pages/page'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { unlockByReview } from './requests'
import { rememberReview, useReviewUnlock } from './reviewUnlock'

vi.mock('./requests')
const done = { code: 1, msg: '已解锁', data: null }
const claimed = () => vi.mocked(unlockByReview).mock.calls.flat()

/** The person comes back to a page that claims what waits. */
async function comeBack(): Promise<void> {
  const page = new Page('pages/set/set', {}, {}, () => {})
  const app = createApp({ setup: () => useReviewUnlock(), render: () => null })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
  page.place(true, true)
  page.setMounted()
  await new Promise(resolve => setTimeout(resolve))
}

beforeEach(() => {
  session.start({ id: 1, token: 'one' })
  vi.mocked(unlockByReview).mockReset().mockResolvedValue(done)
})

test('every review unlocks its course, and one without a reply is claimed the next time', async () => {
  // As earlier versions of the app have stored it.
  storage.set('changeIsGoEvauate', { isGoEvauate: true, evauateCourse_id: 5, navsCurrent: 1 })
  for (const course of [6, 7, 6]) rememberReview(course)
  vi.mocked(unlockByReview).mockResolvedValueOnce(done).mockResolvedValueOnce(undefined)
  await comeBack()
  expect(claimed()).toEqual([5, 7])
  await comeBack()
  await comeBack()
  expect(claimed()).toEqual([5, 7, 7, 6])
})
