import type { Ref } from 'vue'
import { wantsStillness } from '@/phone/device'

/** A finger that moves faster than this turns to the next slide, even after a short way. */
const flickPxPerMs = 0.3

/**
 * Lets an element follow the finger sideways. A swipe calls `turn` with 1 for the next slide, with -1 for the one before.
 * Once that is shown, call `settle`: it slides the element into place within `settleMs`.
 */
export function useDrag(
  element: Readonly<Ref<HTMLElement | null>>,
  turn: (direction: 1 | -1) => void,
  settleMs = 100,
) {
  /** Where the finger came down, until it is known to go up or down the page. */
  let from: { x: number; y: number } | undefined
  let dragging = false
  let hasDragged = false
  /** How far the element is out of its place, in px, and how fast it moves. */
  let offset = 0
  let speed = 0
  let movedAt = 0

  function place(at: number): void {
    offset = at
    element.value!.style.transform = at ? `translateX(${at}px)` : ''
  }

  /** Brings the element to rest from where it is; `turned` slides further on after a turn. */
  function settle(turned = 0): void {
    // The turn may come from somewhere else, such as a button. A swipe under way ends then, or it would turn once more.
    from = undefined
    dragging = false
    const start = `translateX(calc(${turned * 100}% + ${offset}px))`
    place(0)
    if (wantsStillness()) return
    element.value!.animate([{ transform: start }, { transform: 'none' }], {
      duration: settleMs,
      easing: 'ease-out',
    })
  }

  function release({ type, timeStamp }: PointerEvent): void {
    from = undefined
    if (!dragging) return
    dragging = false
    const toward = timeStamp - movedAt < 50 && Math.abs(speed) > flickPxPerMs ? Math.sign(speed) : 0
    const isFar = Math.abs(offset) > element.value!.clientWidth / 3
    const turns = toward ? toward === Math.sign(offset) : isFar
    if (turns && type === 'pointerup') turn(offset < 0 ? 1 : -1)
    else settle()
  }

  return {
    /** To be called after a turn, wherever it came from. */
    settle,

    listeners: {
      pointerdown({ clientX: x, clientY: y, isPrimary, pointerType }: PointerEvent) {
        hasDragged = false
        // A touch at the left edge may be the phone's back gesture.
        if (isPrimary && !(pointerType === 'touch' && x < 20)) from = { x, y }
      },
      pointermove({ clientX: x, clientY: y, pointerId, timeStamp }: PointerEvent) {
        if (!from) return
        if (dragging) {
          speed = (x - from.x - offset) / Math.max(timeStamp - movedAt, 1)
          movedAt = timeStamp
          return place(x - from.x)
        }
        const [across, along] = [Math.abs(x - from.x), Math.abs(y - from.y)]
        if (Math.max(across, along) < 8) return
        if (along > across) return void (from = undefined)
        dragging = hasDragged = true
        movedAt = timeStamp
        from.x = x
        element.value!.setPointerCapture(pointerId)
      },
      pointerup: release,
      pointercancel: release,
      /** Apple's browsers take the end of a swipe for a tap on what lies there: it would answer a question. */
      clickCapture(event: Event) {
        if (hasDragged) event.stopPropagation()
        hasDragged = false
      },
    },
  }
}
