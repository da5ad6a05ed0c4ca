import { appLife } from './lifecycle'

/**
 * Has the phone keep the whole app, so that it starts without a network. Whoever never leaves the app would never get
 * a newer one: each time it comes to the front it looks for one, which takes over when the app starts again.
 */
export async function keepApp(): Promise<void> {
  const worker = await navigator.serviceWorker?.register('/sw.js').catch(() => undefined)
  if (worker) appLife.on('show', () => void worker.update().catch(() => {}))
}
