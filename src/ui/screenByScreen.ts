import { computed, ref, watch, type ComputedRef } from 'vue'

/** As many cards as fill a phone's screen. A slow phone can draw them in one frame. */
const screenful = 5

/**
 * Draws a long list step by step: the first screenful at once, and one more in each frame. So the first rows can be
 * seen and tapped while the others are still drawn. If the list is loaded anew with as many rows, all stay drawn.
 */
export function screenByScreen<Row>(rows: () => readonly Row[]): ComputedRef<readonly Row[]> {
  const drawn = ref(screenful)
  watch(
    [() => rows().length, drawn],
    ([length]) => {
      if (!length) drawn.value = screenful
      else if (drawn.value < length) requestAnimationFrame(() => (drawn.value += screenful))
    },
    { immediate: true },
  )
  return computed(() => rows().slice(0, drawn.value))
}
