/** Calls `run` at once, then at most every `pauseMs`. Calls during a pause become one at its end. */
export function paced(pauseMs: number, run: () => void): () => void {
  let isPausing = false
  let isDue = false
  return function call() {
    isDue = isPausing
    if (isPausing) return
    isPausing = true
    run()
    setTimeout(() => {
      isPausing = false
      if (isDue) call()
    }, pauseMs)
  }
}
