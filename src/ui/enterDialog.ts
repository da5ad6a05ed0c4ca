import { nextTick } from 'vue'
import { lastPressed, takeFocus } from '@/phone/focus'

/** The dialogs that are open, the one on top last. */
const open: HTMLElement[] = []
/** What that one covers. */
let covered: Element[] = []
let headings = 0

/** The dialog that has just been drawn. One that has closed may still be fading. */
function newest(): HTMLElement | undefined {
  const all = document.querySelectorAll<HTMLElement>('.page [role="dialog"], .app > [role="dialog"]')
  const isShown = (dialog: HTMLElement) => dialog.getClientRects().length && !/-leave-/.test(dialog.className)
  return [...all].findLast(dialog => !open.includes(dialog) && isShown(dialog))
}

const heightOf = (dialog: HTMLElement) => Number(getComputedStyle(dialog).zIndex) || 0

const overlayOf = ({ previousElementSibling }: Element) =>
  previousElementSibling?.matches('.van-overlay') ? previousElementSibling : undefined

/** Vant gives popups no name. */
function name(dialog: HTMLElement): void {
  const find = (parts: string) =>
    [...dialog.querySelectorAll(parts)].find(({ textContent }) => textContent.trim())
  const heading =
    find('h1, h2, h3, .van-dialog__header, .van-picker__title, .van-calendar__header-title') ??
    find('header, strong, p')
  if (heading && !dialog.hasAttribute('aria-label')) {
    heading.id ||= `heading-${++headings}`
    dialog.setAttribute('aria-labelledby', heading.id)
  }
}

/** A tap beside a popup closes it. People who hear the screen need that only where there is no button for it. */
function offerOverlay(dialog: HTMLElement, isOpen: boolean): void {
  const overlay = overlayOf(dialog)
  if (!overlay) return
  const isOffered = isOpen && !dialog.querySelector('.van-popup__close-icon, [aria-label="关闭"]')
  overlay.setAttribute('aria-label', isOffered ? '关闭' : '')
  overlay.setAttribute('aria-hidden', String(!isOffered))
}

/** Everything on its page that lies beneath a dialog. A sheet without an overlay leaves the rest in reach. */
function beneath(dialog: HTMLElement): Element[] {
  const others: Element[] = []
  if (dialog.matches('.van-popup') && !overlayOf(dialog)) return others
  let at: Element = dialog
  while (at.parentElement && !at.matches('.page-body, .page, .app > *')) {
    for (const other of at.parentElement.children) if (other !== at) others.push(other)
    at = at.parentElement
  }
  return others.filter(other => !other.matches('.van-overlay, [role="status"], [aria-hidden]'))
}

function shutOff(): void {
  for (const part of covered) part.removeAttribute('aria-hidden')
  covered = open.length ? beneath(open.at(-1)!) : []
  for (const part of covered) part.setAttribute('aria-hidden', 'true')
}

/**
 * Leads people who hear the screen read out, or press keys, into the dialog that is about to open, and shuts off what it
 * covers. Gives back how to lead them back. What opens may be no dialog: then nothing changes.
 */
export function enterDialog(): () => void {
  const opener = lastPressed()
  let hasLeft = false
  let leave = () => {}

  async function enter(): Promise<void> {
    await Promise.resolve() // only then is it known that something has to be drawn
    await nextTick()
    const dialog = hasLeft ? undefined : newest()
    if (!dialog) return
    name(dialog)
    offerOverlay(dialog, true)
    open.push(dialog)
    open.sort((one, other) => heightOf(one) - heightOf(other)) // it may open beneath a guide
    shutOff()
    const giveBack = takeFocus(dialog, opener)
    leave = () => {
      open.splice(open.indexOf(dialog), 1)
      offerOverlay(dialog, false)
      shutOff()
      giveBack()
    }
  }
  void enter()

  return () => {
    hasLeft = true
    leave()
  }
}
