import { onBeforeUnmount, onMounted, watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'

/**
 * Keeps a chat where it is read, whatever comes, grows or goes in it: at its end, or with the same message on top.
 * The last `nearEndPx` count as its end. `list` holds the messages, and `rows` changes with them.
 */
export function useReadingPlace(
  list: Readonly<Ref<HTMLElement | null>>,
  rows: () => unknown,
  nearEndPx: number,
) {
  const page = usePage()
  let isAtEnd = true
  /** The first message that is seen from its beginning, and where it stood. */
  let mark: { row: Element; top: number } | undefined
  /** By it one knows a scroll of the person from one that the page itself has caused. */
  let size = ''

  const topOf = (row: Element) => row.getBoundingClientRect().top
  /** What is read in a row: the time above it may go when older messages come. */
  const textTop = (row: Element) => topOf(row.lastElementChild ?? row)
  const sizeOf = ({ scrollHeight, clientHeight }: Element) => `${scrollHeight} ${clientHeight}`

  function note(scroller: Element): void {
    const { scrollHeight, scrollTop, clientHeight } = scroller
    isAtEnd = scrollHeight - scrollTop - clientHeight <= nearEndPx
    // One that is only partly seen may hold a picture that is still to come.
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
