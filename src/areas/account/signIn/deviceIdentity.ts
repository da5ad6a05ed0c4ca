import { device } from '@/phone/device'

/** How the service knows this phone: an account is bound to the one it signs in from. */
export function deviceIdentity(): { uuid: string; device_name: string } {
  return { uuid: device.id, device_name: `${device.brand}/${device.model}` }
}
