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
function takeLink(): void {
  const link = decodeURI(location.hash.slice(1))
  if (!link) return
  argument = link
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
  takeLink()
  document.addEventListener('visibilitychange', () => changeForeground(!document.hidden))
  addEventListener('hashchange', () => {
    changeForeground(false)
    takeLink()
    changeForeground(true)
  })
  appLife.emit('show')
}
