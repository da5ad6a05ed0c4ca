import { toast } from './overlays'

type Field = HTMLInputElement | HTMLTextAreaElement

/** Whether the keyboard still puts a word together. Older iPhones don't know the event's own `isComposing`. */
export const isComposing = ({ inputType }: InputEvent): boolean => inputType === 'insertCompositionText'

/** People hear that a field takes no more, before they send a text without its end. */
function sayFull({ maxLength }: Field): void {
  toast(`最多输入${maxLength}字`)
}

function typed(event: InputEvent): void {
  const { data } = event
  const field = event.target as Field
  // A Chinese word is typed with more letters than it has in the end.
  if (!data || isComposing(event) || !(field.maxLength >= 0)) return
  const replaced = (field.selectionEnd ?? 0) - (field.selectionStart ?? 0)
  if (field.value.length - replaced + data.length > field.maxLength) sayFull(field)
}

function composed({ target, data }: CompositionEvent): void {
  const field = target as Field
  if (field.maxLength >= 0 && !field.value.slice(0, field.selectionEnd ?? 0).endsWith(data)) sayFull(field)
}

/** The key that ends a line has nothing to do where there is one line and no form: it puts the keyboard away. */
const endsWithKey = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && !target.form

function focused({ target }: FocusEvent): void {
  if (endsWithKey(target)) target.enterKeyHint ||= 'done'
}

function pressed(event: KeyboardEvent): void {
  const { target, key } = event
  if (key === 'Enter' && !event.isComposing && endsWithKey(target)) target.blur()
}

/** The keyboard has taken its room, maybe that of the field. Not every browser leads back to it. */
function resized(): void {
  const field = document.activeElement
  if (!field?.matches('input, textarea')) return
  const { left, top, width, height } = field.getBoundingClientRect()
  const isSeen = document.elementFromPoint(left + width / 2, top + height / 2) === field
  if (!isSeen) field.scrollIntoView({ block: 'center' })
}

/** Has every field say when it is full and stay in view, and lets the keyboard's last key close the keyboard. */
export function helpTyping(): void {
  addEventListener('beforeinput', typed, { capture: true })
  addEventListener('compositionend', composed, { capture: true })
  addEventListener('focusin', focused, { capture: true })
  addEventListener('keydown', pressed)
  addEventListener('resize', resized)
}
