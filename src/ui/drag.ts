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
  /** Where the finger came down, until it is known whether it goes sideways or up and down the page. */
  let pressed: { x: number; y: number } | undefined
  /** It goes sideways, and the element follows: from where, and how fast by now. */
  let swipe: { x: number; speed: number; movedAt: number } | undefined
  /** How far the element is out of its place, in px. */
  let offset = 0
  let hasDragged = false

  function place(at: number): void {
    offset = at
    element.value!.style.transform = at ? `translateX(${at}px)` : ''
  }

  /** Brings the element to rest from where it is; `turned` slides further on after a turn. */
  function settle(turned = 0): void {
    // The turn may come from somewhere else, such as a button. A swipe under way ends then, or it would turn once more.
    pressed = swipe = undefined
    const start = `translateX(calc(${turned * 100}% + ${offset}px))`
    place(0)
    if (wantsStillness()) return
    element.value!.animate([{ transform: start }, { transform: 'none' }], {
      duration: settleMs,
      easing: 'ease-out',
    })
  }

  function release({ type, timeStamp }: PointerEvent): void {
    const ended = swipe
    pressed = swipe = undefined
    if (!ended) return
    const isFlick = timeStamp - ended.movedAt < 50 && Math.abs(ended.speed) > flickPxPerMs
    const isFar = Math.abs(offset) > element.value!.clientWidth / 3
    const turns = isFlick ? Math.sign(ended.speed) === Math.sign(offset) : isFar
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
        if (isPrimary && !(pointerType === 'touch' && x < 20)) pressed = { x, y }
      },
      pointermove({ clientX: x, clientY: y, pointerId, timeStamp }: PointerEvent) {
        if (swipe) {
          const to = x - swipe.x
          swipe.speed = (to - offset) / Math.max(timeStamp - swipe.movedAt, 1)
          swipe.movedAt = timeStamp
          return place(to)
        }
        if (!pressed) return
        const [across, along] = [Math.abs(x - pressed.x), Math.abs(y - pressed.y)]
        if (Math.max(across, along) < 8) return
        pressed = undefined
        if (along > across) return
        swipe = { x, speed: 0, movedAt: timeStamp }
        hasDragged = true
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
