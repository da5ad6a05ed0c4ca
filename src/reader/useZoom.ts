import { nextTick, onMounted, ref, type Ref } from 'vue'

const [least, most] = [1, 4]

/** Two fingers make what `box` scrolls larger; a double tap does, too, and takes it back. */
export function useZoom(box: Readonly<Ref<HTMLElement | null>>) {
  const zoom = ref(least)

  /** What is at this point of the box stays there: in its middle, unless told otherwise. */
  async function zoomTo(wanted: number, x?: number, y?: number): Promise<void> {
    const { scrollLeft, scrollTop, clientWidth, clientHeight } = box.value!
    x ??= clientWidth / 2
    y ??= clientHeight / 2
    const before = zoom.value
    zoom.value = Math.min(most, Math.max(least, wanted))
    await nextTick()
    const by = zoom.value / before
    box.value!.scrollTo((scrollLeft + x) * by - x, (scrollTop + y) * by - y)
  }

  let pinched = { distance: 0, zoom: 0 }
  function pinch(event: TouchEvent): void {
    const [one, other] = event.touches
    if (!one || !other) return
    event.preventDefault()
    const distance = Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY)
    if (event.type === 'touchstart') pinched = { distance, zoom: zoom.value }
    const [x, y] = [(one.clientX + other.clientX) / 2, (one.clientY + other.clientY) / 2]
    void zoomTo((pinched.zoom * distance) / pinched.distance, x, y)
  }

  onMounted(() => {
    // Vue's own listeners could not keep the browser from scrolling meanwhile.
    for (const type of ['touchstart', 'touchmove'] as const)
      box.value!.addEventListener(type, pinch, { passive: false })
    box.value!.addEventListener('dblclick', ({ clientX, clientY }) => {
      void zoomTo(zoom.value > least ? least : 2, clientX, clientY)
    })
  })
  return { zoom, zoomTo }
}
