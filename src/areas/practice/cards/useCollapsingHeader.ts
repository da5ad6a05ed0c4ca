import { ref, type ShallowRef } from 'vue'
import { usePage } from '@/phone/pages'

/** The height of the single line that takes the header's place. */
const lineHeightPx = 50

/**
 * A page's header fades as the page scrolls, and a single line takes its place. When a swipe ends in between, the
 * header opens or closes by itself. The line lies over the page, whose content starts beneath it once it is closed.
 */
export function useCollapsingHeader(header: Readonly<ShallowRef<HTMLElement | null>>) {
  const page = usePage()
  const opacity = ref(1)
  const collapsed = ref(false)
  let top = 0
  let touchedAt = 0
  let swiped: 'up' | 'down' | undefined
  let callOff = () => {}

  const closedAt = () => (header.value?.offsetHeight ?? 0) - lineHeightPx
  /** A list that is only a little longer than the screen ends before that: the header scrolls away as it is. */
  const canClose = () => page.scroller!.scrollHeight - page.scroller!.clientHeight >= closedAt()

  page.onScroll(now => {
    top = now
    opacity.value = canClose() ? Math.max(0, 1 - top / (closedAt() + lineHeightPx)) : 1
    collapsed.value = top > closedAt() - 1 // offsets come rounded to the screen's dots
    if (swiped) settleLater()
  })

  function settleLater(): void {
    callOff()
    callOff = page.later(100, settle)
  }

  function settle(): void {
    const to = swiped === 'up' ? closedAt() : 0
    swiped = undefined
    if (top < closedAt() && canClose()) glide(to)
  }

  /** Scrolls within 200 ms, unless the person takes over. */
  function glide(to: number): void {
    const from = top
    const start = performance.now()
    let stopped = false
    callOff = () => (stopped = true)
    function step(now: number): void {
      const part = Math.min(1, Math.max(0, now - start) / 200)
      page.scrollTo(from + (to - from) * part * (2 - part))
      if (part < 1 && !stopped) requestAnimationFrame(step)
    }
    requestAnimationFrame(step)
  }

  return {
    opacity,
    collapsed,
    toTop: () => glide(0),

    touchStart(): void {
      callOff()
      swiped = undefined
      touchedAt = top
    },

    touchEnd(): void {
      if (Math.abs(top - touchedAt) < 2) return
      swiped = top > touchedAt ? 'up' : 'down'
      settleLater()
    },
  }
}
