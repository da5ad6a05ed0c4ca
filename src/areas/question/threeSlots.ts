import { computed, reactive, ref, shallowRef, toRaw } from 'vue'

/** Taps on the arrows that follow a move within this time are dropped. */
const guardMs = 300

const after = (at: number, count: number) => (at + 1) % count
const before = (at: number, count: number) => (at + count - 1) % count

interface Options {
  /** The list doesn't go round: `showTip` is called when somebody wants to go on beyond its ends. */
  isOpen?: boolean
}

/**
 * A list of any length in a circular swiper of three slots: the visible one and its neighbours.
 * `showTip` is called for arriving at either end, also round the circle.
 */
export function useThreeSlots<T extends object>(
  showTip: (end: 'first' | 'last') => void,
  { isOpen = false }: Options = {},
) {
  const lists = shallowRef<readonly T[]>([])
  const originIndex = ref(0)
  const displayIndex = ref(0)
  const moved = ref(false)
  let turned = -Infinity

  // Only what is shown is watched in depth: a chapter may have thousands of questions.
  const at = (index: number) => (lists.value[index] ? (reactive(lists.value[index]) as T) : undefined)
  const current = computed(() => at(originIndex.value))
  const show_list = computed(() => {
    const count = lists.value.length
    const slots = [current.value, current.value, current.value]
    slots[after(displayIndex.value, 3)] = at(isOpen ? originIndex.value + 1 : after(originIndex.value, count))
    slots[before(displayIndex.value, 3)] = at(
      isOpen ? originIndex.value - 1 : before(originIndex.value, count),
    )
    return slots
  })

  /** In percent; it stays 0 until the first move. */
  const totalProgress = computed(() => {
    const { length } = lists.value
    return moved.value && length ? (((originIndex.value + 1) / length) * 100).toFixed(2) : 0
  })

  function move(forward: boolean): void {
    const count = lists.value.length
    if (!count) return
    if (isOpen && originIndex.value === (forward ? count - 1 : 0)) return showTip(forward ? 'last' : 'first')
    const next = forward ? after : before
    originIndex.value = next(originIndex.value, count)
    displayIndex.value = next(displayIndex.value, 3)
    moved.value = true
    if (isOpen) return
    const isAt = { first: originIndex.value === 0, last: originIndex.value === count - 1 }
    // A single item is both: the end that the person was going to is told last.
    const ends = forward ? (['first', 'last'] as const) : (['last', 'first'] as const)
    for (const end of ends) if (isAt[end]) showTip(end)
  }

  return {
    lists,
    originIndex,
    displayIndex,
    current,
    show_list,
    moved,
    totalProgress,

    /** The arrows, and moving on by itself after an answer. */
    changeItem(forward: boolean): void {
      if (performance.now() - turned < guardMs) return
      turned = performance.now()
      move(forward)
    },

    /** The swiper came to rest on a slot; after an arrow or a jump it is the one shown already. */
    swiped(slot: number): void {
      if (slot === after(displayIndex.value, 3)) move(true)
      else if (slot === before(displayIndex.value, 3)) move(false)
    },

    jumpTo(index: number): void {
      if (!lists.value[index]) return
      originIndex.value = index
      displayIndex.value = 0
      moved.value = true
    },

    /** Takes an item out. The one in view stays; if that is the one that goes, the next takes its place. */
    remove(item: T): void {
      const index = lists.value.findIndex(one => toRaw(one) === toRaw(item))
      if (index < 0) return
      lists.value = lists.value.filter((_, at) => at !== index)
      const last = Math.max(lists.value.length - 1, 0)
      originIndex.value = Math.min(
        index < originIndex.value ? originIndex.value - 1 : originIndex.value,
        last,
      )
    },
  }
}
