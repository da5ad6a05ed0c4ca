import { api, cm } from '@/request'
import type { CustomerServiceChannel } from './types'

export const loadChannels = () =>
  cm<{ custom: { customs: CustomerServiceChannel[]; work_time: string } }>(
    api.memberCustom,
    {},
    { isAllres: true },
  )

export const teacherContact = () => cm<{ info?: { customer_wx?: string; product_wx?: string } }>(api.getcall)
