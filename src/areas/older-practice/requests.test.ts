import { expect, test, vi } from 'vitest'
import { cm } from '@/request'
import { handedInOf } from './requests'

vi.mock('@/request', async original => ({ ...(await original<object>()), cm: vi.fn() }))

test("a chapter's exam is no hand-in of the practice that is under way there", async () => {
  const lists = [{ id: 1, done_answer: 'A' }]
  const signAfter = async (kind: 'practice' | 'examination', result_id: number) => {
    vi.mocked(cm).mockResolvedValueOnce({ result_id, lists })
    return (await handedInOf(kind, 12)) as { sign: object }
  }
  expect(await signAfter('practice', 8)).toEqual(await signAfter('practice', 9))
  expect(await signAfter('examination', 8)).not.toEqual(await signAfter('examination', 9))
})
