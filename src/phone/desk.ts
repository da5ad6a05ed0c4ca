import { restartApp } from './device'
import { playKeyboard } from './keyboard'
import { changeForeground } from './lifecycle'
import { cutNetwork } from './network'
import { currentPage, openPath } from './pages'
import { declinePrivacy } from './privacy'

/** What a person at a desk, or a test, can do to the phone. Not part of the bundle for phones. */
const desk = {
  background: () => changeForeground(false),
  foreground: () => changeForeground(true),
  cutNetwork,
  declinePrivacy,
  playKeyboard,
  restart: restartApp,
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
