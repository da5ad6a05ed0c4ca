import { watch } from 'vue'
import { restartApp } from './device'
import { playKeyboard } from './keyboard'
import { changeForeground } from './lifecycle'
import { cutNetwork } from './network'
import { overlays } from './overlays'
import { currentPage, openPath } from './pages'
import { hearsBack } from './pages/history'
import { declinePrivacy } from './privacy'

/** The short texts over the screen that nobody has asked after yet. */
const said: string[] = []
watch(
  () => overlays.toast,
  toast => toast && said.push(toast.text),
  { immediate: true },
)

/** What a person at a desk, or a test, can do to the phone. Not part of the bundle for phones. */
const desk = {
  background: () => changeForeground(false),
  foreground: () => changeForeground(true),
  cutNetwork,
  declinePrivacy,
  playKeyboard,
  restart: () => restartApp(),
  hearsBack,
  /** Whether the app has said this in a short text over the screen, which may be gone again by now. Each counts once. */
  hasSaid(text: string): boolean {
    const place = said.indexOf(text)
    said.splice(0, place + 1)
    return place >= 0
  },
  /** Opens a page over the one on top, as a tap in the app would. */
  openPage: (target: string) => openPath(`/${target}`),
  /** What the page on top was opened with. */
  query: () => currentPage()?.query,
  openLink(link: string) {
    changeForeground(false)
    changeForeground(true, link)
  },
  tapNotification: (record: { notification: string }) =>
    dispatchEvent(new CustomEvent('pushtap', { detail: record })),
}

export type Desk = typeof desk

declare global {
  interface Window {
    phone?: Desk
  }
}

window.phone = desk
