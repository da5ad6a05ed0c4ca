import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { useDrag } from './drag'

test('the end of a swipe answers no question, the next tap does', () => {
  const track = document.createElement('div')
  track.setPointerCapture = () => {}
  const { listeners } = useDrag(ref(track), () => {})
  /** Whether the click after a finger went from here to there reaches what it has hit. */
  const counts = (from: number, to: number) => {
    const at = (clientX: number) => new PointerEvent('pointerup', { clientX, isPrimary: true })
    listeners.pointerdown(at(from))
    listeners.pointermove(at(to))
    listeners.pointerup(at(to))
    const click = new Event('click')
    const stop = vi.spyOn(click, 'stopPropagation')
    listeners.clickCapture(click)
    return !stop.mock.calls.length
  }
  expect([counts(200, 203), counts(200, 60), counts(60, 60)]).toEqual([true, false, true])
})
