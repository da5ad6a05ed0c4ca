import { afterEach, expect, test, vi } from 'vitest'
import { debounce } from './debounce'
import { latest } from './latest'
import { once } from './once'
import { watchEnd } from './watchEnd'

afterEach(() => vi.useRealTimers())

/** An answer that the test gives when it wants to. */
function promised() {
  let resolve!: (answer: string) => void
  let reject!: (error: Error) => void
  const promise = new Promise<string>((...settle) => ([resolve, reject] = settle))
  return { promise, resolve, reject }
}

test('debounce accepts the first tap of each window length and drops repeats', async () => {
  vi.useFakeTimers()
  expect(await debounce(500)).toBe(true)
  expect(await debounce(2000)).toBe(true)
  vi.advanceTimersByTime(499)
  expect(await debounce(500)).toBe(false)
  vi.advanceTimersByTime(1) // a dropped tap does not prolong the window
  expect(await debounce(500)).toBe(true)
  expect(await debounce(2000)).toBe(false)
})

test('once drops calls while one is under way, and is free after success and failure', async () => {
  const answers = [promised(), promised(), promised()]
  const send = vi.fn((index: number) => answers[index]!.promise)
  const sendOnce = once(send)

  const first = sendOnce(0)
  expect(await sendOnce(1)).toBeUndefined()
  answers[0]!.resolve('paid')
  expect(await first).toBe('paid')

  const second = sendOnce(1)
  answers[1]!.reject(new Error('no reply'))
  await expect(second).rejects.toThrow('no reply')

  answers[2]!.resolve('paid again')
  expect(await sendOnce(2)).toBe('paid again')
  expect(send.mock.calls).toEqual([[0], [1], [2]])
})

test('latest lets only the newest call go on, whichever reply comes first', async () => {
  const answers = [promised(), promised(), promised()]
  const load = latest((index: number) => answers[index]!.promise)
  const shown: string[] = []
  for (const index of [0, 1, 2]) {
    load(index).then(
      answer => shown.push(answer),
      () => shown.push('failure'),
    )
  }

  answers[1]!.reject(new Error('overtaken'))
  answers[2]!.resolve('newest')
  answers[0]!.resolve('late')
  await new Promise(done => setTimeout(done))
  expect(shown).toEqual(['newest'])
})

test('the end of a list is told when it is reached, and again when the list has become another one', () => {
  const reached = vi.fn()
  const check = watchEnd(50, reached)
  const timesTold = (scrollTop: number, scrollHeight: number) => {
    check({ scrollTop, scrollHeight, clientHeight: 700 } as Element)
    return reached.mock.calls.length
  }
  expect([timesTold(200, 1000), timesTold(250, 1000), timesTold(300, 1000)]).toEqual([0, 1, 1])
  expect([timesTold(100, 1000), timesTold(300, 1000)]).toEqual([1, 2])
  expect(timesTold(200, 900)).toBe(3) // loaded anew, it is shorter, and so scrolled to its end at once
})
