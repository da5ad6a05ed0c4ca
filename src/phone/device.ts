import { storage } from './storage'

declare module './storage' {
  interface StoredValues {
    deviceId: string
  }
}

/** A kind of device can be asked for in the address: /?device=android, ios or pad. */
const asked = new URLSearchParams(location.search).get('device')
const userAgent = navigator.userAgent

/** An iPad calls itself a Mac, which has no touch screen. */
const isPadAsMac = /Macintosh/.test(userAgent) && navigator.maxTouchPoints > 1
const isPad = asked ? asked === 'pad' : isPadAsMac || /iPad/.test(userAgent)
const isApple = asked ? asked === 'ios' : isPadAsMac || /iPhone|iPad|iPod/.test(userAgent)
const platform: 'android' | 'ios' = isApple ? 'ios' : 'android'
const appleModel = isPad ? 'iPad' : 'iPhone'
const readFromAgent = (part: RegExp) => part.exec(userAgent)?.[1] ?? 'Android'

export const device = {
  platform,
  /** "pad" marks a tablet. */
  type: isPad ? 'pad' : 'phone',
  brand: isApple ? 'Apple' : readFromAgent(/;\s*(\w+)[^;)]*\)/),
  model: isApple ? appleModel : readFromAgent(/;\s*([^;)]+?)(?: Build[^)]*)?\)/),

  /** Of the system on Apple's phones and tablets, 0 on others. What doesn't tell is taken for a current one. */
  iosVersion: isApple ? Number(/ OS (\d+)_/.exec(userAgent)?.[1] ?? 18) : 0,

  /** Made once and kept, as a phone's own identifier is. */
  get id(): string {
    const known = storage.get('deviceId')
    if (known) return known
    // Browsers make whole identifiers only for pages that came over https.
    const id = [...crypto.getRandomValues(new Uint32Array(4))].map(part => part.toString(36)).join('')
    storage.set('deviceId', id)
    return id
  },

  get statusBarHeight(): number {
    return parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--status-bar-height')) || 0
  },
}

/** The person has asked their phone for screens that don't slide. */
export const wantsStillness = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches

export type Orientation = 'portrait' | 'landscape'

/**
 * How the phone is held. A window at a desk is wide and yet no phone lying on its side; a phone's keyboard takes half
 * of the window and does not turn it.
 */
export function orientation(): Orientation {
  const onItsSide = asked
    ? innerWidth > innerHeight
    : matchMedia('(pointer: coarse)').matches && screen.orientation?.type.startsWith('landscape')
  return onItsSide ? 'landscape' : 'portrait'
}

export function onResize(run: (orientation: Orientation) => void): void {
  addEventListener('resize', () => run(orientation()))
}

/** Holds the window upright or on its side until the next call; null lets it turn freely. */
export function lockOrientation(to: 'portrait-primary' | 'landscape-primary' | null): void {
  dispatchEvent(new CustomEvent('orientationlock', { detail: to }))
  const turning = screen.orientation as undefined | (ScreenOrientation & { lock?(to: string): Promise<void> })
  // Browsers lock only what stands full screen; a refusal changes nothing.
  if (to) turning?.lock?.(to).catch(() => {})
  else turning?.unlock?.()
}

let awake: WakeLockSentinel | undefined

export async function keepScreenOn(on: boolean): Promise<void> {
  try {
    if (on) awake = await navigator.wakeLock?.request('screen')
    else await awake?.release()
  } catch {
    // not offered here, or the battery is low
  }
}

/** Over a slow network the app runs on for seconds after it was told to restart. */
export let isRestarting = false

let nextTry = 0
/** A browser may drop a restart, such as when somebody goes back meanwhile. So it is tried again, each time later. */
export function restartApp(patienceMs = 5000): void {
  isRestarting = true
  location.reload()
  clearTimeout(nextTry)
  nextTry = window.setTimeout(() => restartApp(2 * patienceMs), patienceMs)
}
