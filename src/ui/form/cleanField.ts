import type { Ref } from 'vue'
import { isComposing } from '@/phone/typing'

/**
 * For a field that takes only what `clean` leaves of its text, and `most` characters of that. Use it for `input` and
 * `compositionend`. The browser's own limit would count blanks, too, and cut off the end of what is pasted.
 */
export function cleanField(text: Ref<string>, clean: (typed: string) => string, most: () => number) {
  return (event: Event): void => {
    const field = event.target as HTMLInputElement
    // Half a word would break.
    if (isComposing(event as InputEvent)) return void (text.value = field.value)
    const whole = clean(field.value)
    // One too many that is typed in the middle must not push out the last one.
    const isFull = text.value.length === most() && whole.length === most() + 1
    const rest = isFull ? text.value : whole.slice(0, most())
    const caret = clean(field.value.slice(0, field.selectionStart!)).length - Number(isFull)
    text.value = rest
    if (field.value === rest) return
    field.value = rest
    field.setSelectionRange(caret, caret)
  }
}

/** Digits and letters as Chinese keyboards may write them, too: as wide as a Chinese one. */
export const usualWidth = (typed: string) => typed.normalize('NFKC')
