const acceptedAt = new Map<number, number>()

/**
 * The tap guard: `if (!(await debounce(500))) return`. The first tap is accepted at once, further ones within `ms`
 * are not. Each window length counts for itself, so that a tap that opens a page does not swallow a submit.
 */
export async function debounce(ms: number): Promise<boolean> {
  const now = performance.now()
  if (now - (acceptedAt.get(ms) ?? -Infinity) < ms) return false
  acceptedAt.set(ms, now)
  return true
}
