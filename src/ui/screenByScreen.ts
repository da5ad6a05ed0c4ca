import { computed, ref, watch, type ComputedRef } from 'vue'

/** So many cards fill a phone, and fit into one frame of a slow one. */
const screenful = 5

/**
 * The rows of a long list, a screenful at once and one more in each frame after it: the first rows are seen, and can be
 * tapped, while the others are still drawn. A list that comes anew with as many rows stays whole.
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
