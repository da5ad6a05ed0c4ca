import { beforeEach, expect, test } from 'vitest'
import { isDone } from '@/request'
import { session } from '@/store/session'
import { isLiked, setLiked, showLiked } from './liking'

beforeEach(() => session.start({ id: 1 }))

test('a like stays as the person wants it, whatever gets lost', async () => {
  const known = { id: 7, like_num: 3, like_status: 0 }
  const shown = { ...known }
  let lost: 'nothing' | 'replies' = 'nothing'
  const answer = <Answer>(reply: Answer) => (lost === 'replies' ? undefined : reply)
  async function tap() {
    const wanted = !isLiked(shown)
    const toggle = async () => answer(showLiked(known, !isLiked(known)) ?? null)
    if (isDone(await setLiked('comment 7', wanted, async () => answer({ ...known }), toggle)))
      showLiked(shown, wanted)
    return [shown.like_num, known.like_num]
  }

  expect(await tap()).toEqual([4, 4])
  lost = 'replies'
  expect(await tap()).toEqual([4, 3])
  expect(await tap(), 'it is not turned back').toEqual([4, 3])
  lost = 'nothing'
  expect(await tap()).toEqual([3, 3])
  expect(await Promise.all([tap(), tap()]), 'two quick taps are one').toEqual([
    [4, 4],
    [4, 4],
  ])
})
