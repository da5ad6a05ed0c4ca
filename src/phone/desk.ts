import { changeForeground } from './lifecycle'
import { cutNetwork } from './network'

/** What a person at a desk, or a test, can do to the phone. Not part of the bundle for phones. */
const desk = {
  background: () => changeForeground(false),
  foreground: () => changeForeground(true),
  cutNetwork,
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
