import { onBeforeUnmount, onMounted, watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { restBelow } from '@/utils/watchEnd'

/**
 * Keeps the scroll position while messages are added, grow or disappear: at the end the list stays at the end, elsewhere
 * the same message stays on top. The last `nearEndPx` count as the end. `list` is the element, `rows` changes with it.
 */
export function useReadingPlace(
  list: Readonly<Ref<HTMLElement | null>>,
  rows: () => unknown,
  nearEndPx: number,
) {
  const page = usePage()
  let isAtEnd = true
  /** The first row that is wholly in view, and its place on the screen. */
  let mark: { row: Element; top: number } | undefined
  /** The list's size at the last scroll. If it has changed, the page has caused a scroll, not the person. */
  let size = ''

  const topOf = (row: Element) => row.getBoundingClientRect().top
  /** Measured at the message, not at the time above it, which may disappear when older messages are loaded. */
  const textTop = (row: Element) => topOf(row.lastElementChild ?? row)
  const sizeOf = ({ scrollHeight, clientHeight }: Element) => `${scrollHeight} ${clientHeight}`

  function note(scroller: Element): void {
    isAtEnd = restBelow(scroller) <= nearEndPx
    // Not a row that is partly out of view: it may still grow when its picture is loaded.
    const edge = topOf(scroller) + list.value!.offsetTop
    const row = [...list.value!.children].find(one => topOf(one) >= edge)
    mark = row && { row, top: textTop(row) }
  }

  function keep(): void {
    const { scroller } = page
    if (!scroller || !list.value) return
    size = sizeOf(scroller)
    if (isAtEnd) scroller.scrollTop = scroller.scrollHeight
    else if (mark?.row.isConnected) {
      const moved = textTop(mark.row) - mark.top
      if (moved) scroller.scrollTop += moved
    }
  }

  page.onScroll(() => {
    const scroller = page.scroller!
    if (size === sizeOf(scroller)) note(scroller)
    else keep()
  })
  watch(rows, keep, { flush: 'post' })
  page.onShow(keep)
  const observer = new ResizeObserver(keep)
  onMounted(() => {
    const content = list.value!.parentElement!
    observer.observe(content)
    observer.observe(content.parentElement!)
  })
  onBeforeUnmount(() => observer.disconnect())

  return {
    toEnd(): void {
      isAtEnd = true
      keep()
    },
  }
}
