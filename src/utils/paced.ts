/** Runs `run` at once, but so often at most, in ms: calls that come sooner are made up for by one. */
export function paced(pause: number, run: () => void): () => void {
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
    }, pause)
  }
}
