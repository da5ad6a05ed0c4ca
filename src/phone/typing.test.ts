import { beforeEach, expect, test } from 'vitest'
import { overlays } from './overlays'
import { helpTyping } from './typing'

helpTyping()
beforeEach(() => (overlays.toast = undefined))

test.each([
  ['what just fits', '一二三', '四五', undefined],
  ['a pasted text that loses its end', '一二三', '四五六', '最多输入5字'],
  ['one more letter in a full field', '一二三四五', 'x', '最多输入5字'],
])('of %s people hear when it is cut', (_what, before, data, said) => {
  document.body.innerHTML = `<textarea maxlength="5">${before}</textarea>`
  const field = document.querySelector('textarea')!
  field.setSelectionRange(before.length, before.length)
  field.dispatchEvent(new InputEvent('beforeinput', { data, bubbles: true }))
  expect(overlays.toast?.text).toBe(said)
})
