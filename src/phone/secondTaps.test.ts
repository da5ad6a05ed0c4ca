import { expect, test, vi } from 'vitest'
import { dropSecondTaps } from './secondTaps'

test('a double tap never reaches what has come under the finger meanwhile; a tap elsewhere does', () => {
  dropSecondTaps()
  document.body.innerHTML =
    '<div class="page"><button>提交答案</button><button><b>播放</b></button></div><div role="dialog"></div>'
  const [page, dialog] = document.body.children
  const [submit, film] = page!.children
  const heard = vi.fn()
  document.body.addEventListener('click', heard)
  const tap = (target: Element | null | undefined, clientY: number) => {
    heard.mockClear()
    target!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, clientY }))
    return heard.mock.calls.length === 1
  }

  expect(tap(page, 100)).toBe(true)
  expect(tap(page, 100)).toBe(true)
  expect(tap(dialog, 105)).toBe(false)
  expect(tap(dialog, 100)).toBe(false)
  expect(tap(dialog, 300)).toBe(true)

  expect(tap(submit, 500)).toBe(true)
  expect(tap(film, 500)).toBe(false)
  expect(tap(film, 700)).toBe(true)
  expect(tap(film!.firstElementChild, 705)).toBe(true)
})
