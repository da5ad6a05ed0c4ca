import { decoded } from '@/utils/url'
import { Emitter } from './events'
import { setForeground } from './pages'

/** The app comes to the front, or another app covers it. */
export const appLife = new Emitter<{ show: void; hide: void }>()

let foreground = true
let argument = ''

/** The link that brought the app up, until the app is left. */
export const launchArgument = {
  get: () => argument,
  clear: () => void (argument = ''),
}

/** A link in the address after "#" brings the app up; it does not stay there, because it may carry a token. */
function takeLink(address: URL | Location): void {
  if (!address.hash) return
  argument = decoded(address.hash.slice(1), decodeURI)
  history.replaceState(history.state, '', location.pathname + location.search)
}

export function changeForeground(now: boolean, link = ''): void {
  if (link) argument = link
  if (now === foreground) return
  foreground = now
  setForeground(now)
  appLife.emit(now ? 'show' : 'hide')
}

export function startLifecycle(): void {
  takeLink(location)
  document.addEventListener('visibilitychange', () => changeForeground(!document.hidden))
  addEventListener('hashchange', ({ newURL }) => {
    changeForeground(false)
    takeLink(new URL(newURL))
    changeForeground(true)
  })
  appLife.emit('show')
}
