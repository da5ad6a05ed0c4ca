const longestMs = 60_000

/**
 * How long to wait before asking again: twice as long after each failure, up to a minute. What is down may be so for hours,
 * and gets up sooner when not all phones ask it without a pause.
 */
export function growingWait() {
  let failures = 0
  return {
    next: (firstMs: number) => Math.min(firstMs * 2 ** failures++, longestMs),
    /** There was an answer, or somebody waits for one. */
    reset: () => void (failures = 0),
  }
}
