import { expect, test, vi } from 'vitest'
import { dropSecondTaps } from './secondTaps'

test('a double tap never reaches what has opened under the finger; a tap elsewhere does', () => {
  dropSecondTaps()
  document.body.innerHTML = '<div class="page"></div><div role="dialog"></div>'
  const [page, dialog] = [...document.body.children]
  const heard = vi.fn()
  document.body.addEventListener('click', event => heard(event.target))
  const tap = (target: Element | undefined, clientY: number) => {
    heard.mockClear()
    target!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, clientY }))
    return heard.mock.calls.length === 1
  }

  expect(tap(page, 100)).toBe(true)
  expect(tap(page, 100)).toBe(true)
  expect(tap(dialog, 105)).toBe(false)
  expect(tap(dialog, 100)).toBe(false)
  expect(tap(dialog, 300)).toBe(true)
})
