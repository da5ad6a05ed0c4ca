import { beforeEach, expect, test, vi } from 'vitest'
import { friendNotes } from './friendNotes'
import * as requests from './requests'
import type { FriendNote } from './types'

vi.mock('./requests')
const service = vi.mocked(requests)

const note = (id: number): FriendNote => {
  return { id, member_id: 1, nickname: '', avatar: '', content: '', like_num: 1, like_status: 1, replies: [] }
}
const page = (...ids: number[]) => ({ lists: ids.map(note), total: 5, total_page: 2 })

/** The first two notes on a question. */
async function open(asksOn = false) {
  const notes = friendNotes({ exam_id: 7 }, asksOn)
  service.friendNotes.mockResolvedValueOnce(page(1, 2))
  await notes.list.more()
  return { notes, first: notes.list.rows.value[0]! }
}

beforeEach(() => vi.resetAllMocks())

test('a page that did not come is asked for again; the last one ends the list, unless the page asks on', async () => {
  for (const asksOn of [false, true]) {
    const { notes } = await open(asksOn)
    service.friendNotes.mockResolvedValueOnce(undefined).mockResolvedValueOnce(page(3))
    for (let times = 0; times < 2; times++) await notes.list.more()
    expect(service.friendNotes.mock.calls.slice(-2).map(([, page]) => page)).toEqual([2, 2])
    expect(notes.list.rows.value.map(({ id }) => id)).toEqual([1, 2, 3])
    expect(notes.list.state.value).toBe(asksOn ? 'ready' : 'ended')
  }
})

test('a like changes when the service agrees, and one at a time', async () => {
  const { notes, first } = await open()
  service.likeNote.mockResolvedValueOnce(undefined).mockResolvedValue(null)
  await notes.like(first)
  expect(first).toMatchObject({ like_num: 1, like_status: 1 })
  await Promise.all([notes.like(first), notes.like(first)])
  expect(first).toMatchObject({ like_num: 0, like_status: 0 })
})

test('a reply stands first under its note, and is taken away by its own id', async () => {
  const { notes, first } = await open()
  const { filled } = notes.draftTo(first)
  filled.content = '谢谢'
  service.replyTo.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ id: 50 })
  expect([await notes.reply(first), filled.content]).toEqual([false, '谢谢'])
  expect([await notes.reply(first), filled.content]).toEqual([true, ''])
  expect(first.replies).toMatchObject([{ id: 1, ids: 50, content: '谢谢' }])

  service.removeReply.mockResolvedValueOnce(null)
  await notes.removeReply(first, first.replies[0]!)
  expect(service.removeReply).toHaveBeenCalledWith(50)
  expect(first.replies).toEqual([])
})
