import { expect, test, vi } from 'vitest'
import { answerSite, type Handlers } from './bridge'

test('the live web site is heard in both of its forms, and nothing else it may post', () => {
  const join = vi.fn()
  const forget = vi.fn()
  const handlers = { 加入直播间: join, 删除消息ID: forget } as unknown as Handlers
  const posts = [
    [{ msg: '加入直播间', groupID: '9003' }],
    [{ msg: { title: '删除消息ID', id: '1003-7' } }],
    [{ msg: 'constructor' }],
    [{ msg: null }],
    [],
    { msg: '加入直播间' },
    'hello',
    null,
  ]
  for (const posted of posts) answerSite(posted, handlers)
  expect(join.mock.calls).toEqual([[expect.objectContaining({ groupID: '9003' })]])
  expect(forget.mock.calls).toEqual([[expect.objectContaining({ id: '1003-7' })]])
})
