import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { longPress } from './longPress'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const run = vi.fn()
const finger = (clientY: number) => ({ clientY, pointerType: 'touch', touches: [{ clientY }] }) as never

/** A finger that moves to these heights, one second between them. Tells whether letting go still is a tap. */
function press(...heights: number[]): boolean {
  run.mockReset()
  const on = longPress(run, 1001)
  const lift = { cancelable: true, preventDefault: vi.fn() }
  on.pointerdown(finger(0))
  for (const height of heights) {
    vi.advanceTimersByTime(1000)
    on.touchmovePassive(finger(height))
  }
  on.touchend(lift as never)
  vi.advanceTimersByTime(5000)
  return !lift.preventDefault.mock.calls.length
}

test('a finger that rests long enough, and strays no further than 100 px, presses and does not tap', () => {
  expect([press(), run.mock.calls.length]).toEqual([true, 0])
  expect([press(0), run.mock.calls.length]).toEqual([true, 0])
  expect([press(100, 100), run.mock.calls.length]).toEqual([false, 1])
  expect([press(-101, 0), run.mock.calls.length]).toEqual([true, 0])
})
