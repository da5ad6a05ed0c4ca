import { appLife } from './lifecycle'

const keep = () => navigator.serviceWorker?.register('/sw.js').catch(() => undefined)

/**
 * Has the phone keep the whole app, so that it starts without a network. Where the network went before all of it had
 * come, nothing is kept: it begins again when the network is back, or the app comes to the front. Whoever never leaves
 * the app would never get a newer one: it is looked for at the same moments, and takes over when the app starts again.
 */
export async function keepApp(): Promise<void> {
  const look = async () => (await keep())?.update().catch(() => {})
  addEventListener('online', look)
  appLife.on('show', look)
  await keep()
}
