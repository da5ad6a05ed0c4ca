import { device } from '@/phone/device'

export interface DeviceIdentity {
  uuid: string
  device_name: string
}

/** How the service knows this phone: an account is bound to the one it signs in from. */
export const deviceIdentity = (): DeviceIdentity => ({
  uuid: device.id,
  device_name: `${device.brand}/${device.model}`,
})
