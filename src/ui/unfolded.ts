import { reactive } from 'vue'

/** So long a second tap on the same row isn't meant to undo the first. */
const hasty = 400

/** The rows of a tree that are unfolded, by their ids. */
export function unfoldedRows() {
  const ids = reactive(new Set<number>())
  let last: number | undefined
  let turnedAt = -Infinity

  return {
    ids: ids as ReadonlySet<number>,
    toggle(id: number): void {
      const now = performance.now()
      if (id === last && now - turnedAt < hasty) return
      last = id
      turnedAt = now
      if (!ids.delete(id)) ids.add(id)
    },
  }
}
