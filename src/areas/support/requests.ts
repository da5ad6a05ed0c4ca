import { api, cm, failed, quietly, type Reply, type RequestOptions } from '@/request'
import type { CustomerServiceChannel, LiveBadgeInfo } from './types'

interface Channels {
  customs: CustomerServiceChannel[]
  /** When somebody answers. */
  work_time?: string
}

/** The ways to reach customer service. */
export async function loadChannels(options?: RequestOptions): Promise<Reply<Channels>> {
  const reply = await cm<{ custom?: Partial<Channels> | null } | null>(api.memberCustom, {}, options)
  return failed(reply) ? reply : { customs: [], ...reply?.custom }
}

export const teacherContact = () =>
  cm<{ info?: { customer_wx?: string; product_wx?: string; customer_phone?: string } }>(api.getcall)

export const advertisedLive = () => cm<{ info?: LiveBadgeInfo | null }>(api.getlive, {}, quietly)

/** Counts for the statistics that somebody has looked at the QR code of a live class. */
export const countLiveCard = (type: number) => void cm(api.live_num, { type }, quietly)
