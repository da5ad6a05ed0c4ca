/** Plays a short sound. Before the first tap browsers keep quiet; that is no failure. */
export function soundAt(address: string): { play(): void } {
  const player = new Audio()
  player.preload = 'none'
  player.src = address
  // iPhones play by themselves only what a tap has loaded.
  addEventListener('click', () => player.load(), { once: true, capture: true })
  return { play: () => void player.play().catch(() => {}) }
}
