import { expect, test, vi } from 'vitest'
import { dropMovedTaps } from './movedTaps'

test('a tap presses what the finger came down on, or nothing', () => {
  dropMovedTaps()
  document.body.innerHTML = '<ul><li><b>周老师</b></li><li><b>陈晓</b></li></ul>'
  const [first, second] = document.querySelectorAll('li')
  const heard = vi.fn()
  document.body.addEventListener('click', heard)
  const tap = (touched: Element, pressed: Element) => {
    heard.mockClear()
    const event = { bubbles: true, cancelable: true, pointerType: 'touch' }
    touched.dispatchEvent(new PointerEvent('pointerdown', event))
    pressed.dispatchEvent(new PointerEvent('click', event))
    return heard.mock.calls.length === 1
  }

  expect(tap(first!.firstElementChild!, first!)).toBe(true)
  expect(tap(first!.firstElementChild!, second!.firstElementChild!)).toBe(false)

  // What is in the row may be drawn anew between the two.
  const name = first!.firstElementChild!
  document.addEventListener('pointerdown', () => (first!.innerHTML = '<i>周老师</i>'), { once: true })
  heard.mockClear()
  name.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch' }))
  first!.firstElementChild!.dispatchEvent(new PointerEvent('click', { bubbles: true, pointerType: 'touch' }))
  expect(heard).toHaveBeenCalledOnce()
})
