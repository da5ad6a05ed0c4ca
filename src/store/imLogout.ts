import { store } from '.'

/** Signs the messaging client out. It is loaded after the first screen, and therefore not imported above. */
export async function imLogout(): Promise<void> {
  const { messaging } = await import('@/phone/outside/messaging')
  await messaging.logout().catch(() => {})
  store.imSdkReady = false
  store.imStatus = ''
}
