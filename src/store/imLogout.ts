import { store } from '.'

/** Signs the messaging client out. The client's code must not delay the first screen, so it is imported late. */
export async function imLogout(): Promise<void> {
  const { messaging } = await import('@/phone/outside/messaging')
  await messaging.logout().catch(() => {})
  store.imSdkReady = false
  store.imStatus = ''
}
