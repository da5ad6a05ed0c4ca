import { computed, onMounted, onUnmounted, reactive, watch, type Ref } from 'vue'
import type { Desk } from '@/phone/desk'
import type { Device } from './devices'

/**
 * The app in the frame, and what a person does to its phone. The app knows nothing of this: it finds a status bar as
 * on any phone, and its wish to be upright or on its side is heard from outside.
 */
export function useApp(frame: Ref<HTMLIFrameElement | undefined>, device: Ref<Device>) {
  const phone = reactive({ onItsSide: false, away: false, offline: false, night: false })
  /** On its side, an iPhone has no status bar. */
  const statusBar = computed(() =>
    phone.onItsSide && device.value.kind === 'ios' ? 0 : device.value.statusBar,
  )
  let document: Document | undefined

  /** A start, or a restart, brings a new document with nothing done to it yet. */
  function meet(started: Document): void {
    document = started
    Object.assign(phone, { away: false, offline: false })
    started.defaultView!.addEventListener('orientationlock', event => {
      const { detail: to } = event as CustomEvent<string | null>
      if (to) phone.onItsSide = to.startsWith('landscape')
    })
  }

  function look(): void {
    const shown = frame.value?.contentDocument
    if (!shown?.documentElement || shown.URL === 'about:blank') return
    if (shown !== document) meet(shown)
    const height = `${statusBar.value}px`
    const { style } = shown.documentElement
    if (style.getPropertyValue('--status-bar-height') !== height)
      style.setProperty('--status-bar-height', height)
    phone.night = Boolean(shown.querySelector('.page.darkPage[data-top]'))
  }

  let timer = 0
  onMounted(() => (timer = window.setInterval(look, 20)))
  onUnmounted(() => clearInterval(timer))

  const desk = (): Desk | undefined => frame.value?.contentWindow?.phone
  watch(
    () => phone.away,
    away => (away ? desk()?.background() : desk()?.foreground()),
  )
  watch(
    () => phone.offline,
    offline => desk()?.cutNetwork(offline),
  )

  return {
    phone,
    statusBar,
    openLink(link: string) {
      desk()?.openLink(link)
      phone.away = false
    },
    declinePrivacy: () => desk()?.declinePrivacy(),
    restart: () => desk()?.restart(),
    tapNotification(entity: object) {
      phone.away = false
      desk()?.tapNotification({ notification: JSON.stringify({ entity }) })
    },
  }
}
