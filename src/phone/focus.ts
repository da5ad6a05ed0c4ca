/**
 * People who hear the screen read out, or press keys or a switch, are where the focus is. What opens takes it there, and
 * what closes leads back to what had opened it.
 */

/** What can be pressed. Back in a field, the keyboard would come up. */
const controls = 'button, a, [role][tabindex="0"]:not([role="dialog"])'

/** On iPhones a tap leaves the focus where it is. */
let tapped: HTMLElement | null = null
addEventListener('click', ({ target }) => (tapped = (target as Element).closest(controls)), { capture: true })

/** What the person has pressed last. */
export function lastPressed(): HTMLElement | null {
  const focused = document.activeElement
  return focused?.matches(controls) ? (focused as HTMLElement) : tapped
}

/** Answers whether the focus could go there. */
export function focusOn(place: HTMLElement | null | undefined): boolean {
  place?.focus({ preventScroll: true })
  return document.activeElement === place
}

/** Leads to a part of the screen as a whole, unless the person is in it already. A tap doesn't lead there. */
export function focusInto(layer: HTMLElement): void {
  if (layer.contains(document.activeElement) || layer.closest('[aria-hidden="true"]') || focusOn(layer))
    return
  layer.tabIndex = -1
  layer.addEventListener('blur', () => layer.removeAttribute('tabindex'), { once: true })
  focusOn(layer)
}

/** Brings up the keyboard for a field of the page on top, by its `name`: something is missing there, or wrong. */
export function focusField(name: string): void {
  const named = document.querySelectorAll<HTMLElement>(`.page[data-top] [name="${name}"]`)
  ;[...named].find(field => field.offsetParent)?.focus()
}

/** Whatever is open over the pages or on one of them, the newest last. */
const layers: HTMLElement[] = []

/** Whoever goes from button to button by keys sees where they are; fingers leave no frame. */
const setByKeys = (now: boolean) => document.documentElement.classList.toggle('by-keys', now)
addEventListener('pointerdown', () => setByKeys(false), { capture: true })

let isTab = false
function keyDown({ key }: KeyboardEvent): void {
  isTab = key === 'Tab'
  if (isTab) setByKeys(true)
}
addEventListener('keydown', keyDown, { capture: true })
addEventListener('keyup', () => (isTab = false), { capture: true })

/** The tab key doesn't lead beneath what is open. The app itself may: back into a field, for example. */
addEventListener('focusin', ({ target }) => {
  const layer = layers.at(-1)
  if (isTab && layer && (target as Element).closest('[aria-hidden="true"]')) focusInto(layer)
})

/** Leads the person into what has opened. Gives back how to lead them back. */
export function takeFocus(layer: HTMLElement, opener = lastPressed()): () => void {
  layers.push(layer)
  focusInto(layer)
  return () => {
    layers.splice(layers.indexOf(layer), 1)
    const focused = document.activeElement as HTMLElement
    if (focused !== document.body && !layer.contains(focused)) return
    if (!opener?.closest('[aria-hidden="true"]') && focusOn(opener)) return
    focused.blur()
    const next = layers.at(-1) ?? layer.closest<HTMLElement>('.page')
    if (next) focusInto(next)
  }
}
