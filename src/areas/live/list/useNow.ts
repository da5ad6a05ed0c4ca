import { onUnmounted, ref } from 'vue'

const listeners = new Set<(now: number) => void>()
let timer = 0

function tick(): void {
  const now = Date.now()
  listeners.forEach(tell => tell(now))
}

/** The time in ms, once a second: however many ask, one clock ticks. Before its first tick it is unknown. */
export function useNow() {
  const now = ref<number>()
  const tell = (time: number) => (now.value = time)
  if (!listeners.size) timer = window.setInterval(tick, 1000)
  listeners.add(tell)
  onUnmounted(() => {
    listeners.delete(tell)
    if (!listeners.size) clearInterval(timer)
  })
  return now
}
