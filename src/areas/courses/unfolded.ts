import { reactive } from 'vue'

/** A second tap on the same row within this time is a double tap, and doesn't undo the first. */
const hastyMs = 400

/** The rows of a tree that are unfolded, by their ids. */
export function unfoldedRows() {
  const ids = reactive(new Set<number>())
  let last: number | undefined
  let turnedAt = -Infinity

  return {
    ids: ids as ReadonlySet<number>,
    toggle(id: number): void {
      const now = performance.now()
      if (id === last && now - turnedAt < hastyMs) return
      last = id
      turnedAt = now
      if (!ids.delete(id)) ids.add(id)
    },
  }
}
