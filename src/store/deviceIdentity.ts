import { device } from '@/phone/device'

export interface DeviceIdentity {
  uuid: string
  device_name: string
}

/** Identifies this phone to the service, which binds accounts to phones. */
export const deviceIdentity = (): DeviceIdentity => ({
  uuid: device.id,
  device_name: `${device.brand}/${device.model}`,
})
