import { expect, test } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import PhoneInput from '../PhoneInput.vue'
import CodeInput from './CodeInput.vue'

/** The field with a text, and what the page gets when something is put into it. */
function fieldOf(component: typeof PhoneInput | typeof CodeInput, before = '') {
  const text = ref(before)
  const page = document.createElement('div')
  createApp(() =>
    h(component, {
      placeholder: '请输入',
      modelValue: text.value,
      'onUpdate:modelValue': (to: string) => (text.value = to),
    }),
  ).mount(page)
  const field = page.querySelector('input')!
  return async (typed: string, caret = typed.length) => {
    field.value = typed
    field.setSelectionRange(caret, caret)
    field.dispatchEvent(new InputEvent('input'))
    await nextTick()
    return [text.value, field.value, field.selectionStart]
  }
}

test.each([
  '138 0000 0001',
  '+86 138-0000-0001',
  '8613800000001',
  '008613800000001',
  '１３８０００００００１',
])('a phone number can be pasted as %s', async pasted => {
  expect(await fieldOf(PhoneInput)(pasted)).toEqual(['13800000001', '13800000001', 11])
})

test('a twelfth digit in the middle pushes out no other', async () => {
  expect(await fieldOf(PhoneInput, '13800000001')('138900000001', 4)).toEqual([
    '13800000001',
    '13800000001',
    3,
  ])
})

test('a code is taken without the blanks around it, and in usual letters', async () => {
  expect(await fieldOf(CodeInput)(' ＱＵＩＬＬＯＮ 2025\n')).toEqual(['QUILLON2025', 'QUILLON2025', 11])
})
