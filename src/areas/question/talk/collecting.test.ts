import { expect, test, vi } from 'vitest'
import { post } from '@/request'
import { setCollected } from './collecting'

vi.mock('@/request', async original => ({ ...(await original<object>()), post: vi.fn() }))

test('a tap leaves the mark as the person sees it, whatever the service knew before', async () => {
  let mark = false
  const service = vi.mocked(post)
  service.mockImplementation(async () => {
    mark = !mark
    return { type: Number(mark) }
  })
  const tap = (wanted: boolean) => setCollected({ exam_id: 1 }, wanted)
  expect([await tap(true), mark]).toEqual([true, true])
  expect([await tap(true), mark], 'it was collected on another phone').toEqual([true, true])

  service.mockImplementationOnce(async () => void (mark = !mark))
  expect(await tap(false), 'the reply was lost').toBeUndefined()
  expect([await tap(false), mark]).toEqual([false, false])

  service.mockClear()
  service.mockResolvedValueOnce(null)
  expect([await tap(true), service.mock.calls.length], 'it says nothing of the mark').toEqual([true, 1])
})
