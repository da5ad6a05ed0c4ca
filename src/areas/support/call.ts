import { openOutside } from '@/phone/outside/links'
import { modal } from '@/phone/overlays'
import { permissions } from '@/phone/permissions'

/** Calls a number, if the person permits it. */
export async function call(number: string): Promise<void> {
  const answer = await permissions.ask('call')
  if (answer === 'granted') return openOutside(`tel:${number}`)
  if (answer === 'later') return
  const refused = { title: '您未同意应用拨打电话权限', content: '请前往手机设置允许该权限' }
  if (await modal(refused)) await permissions.openSettings('call')
}
