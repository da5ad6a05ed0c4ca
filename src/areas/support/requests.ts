import { api, cm, failed, type Reply } from '@/request'
import type { CustomerServiceChannel, LiveBadgeInfo } from './types'

/** A text that is no longer there is as good as no reply. */
export async function infoOf<Info>(asked: Promise<Reply<{ info?: Info | null }>>): Promise<Reply<Info>> {
  const reply = await asked
  return failed(reply) ? reply : (reply.info ?? undefined)
}

export const loadChannels = () =>
  cm<{ custom?: { customs?: CustomerServiceChannel[]; work_time?: string } }>(
    api.memberCustom,
    {},
    { isAllres: true },
  )

export const teacherContact = () =>
  cm<{ info?: { customer_wx?: string; product_wx?: string; customer_phone?: string } }>(api.getcall)

export const advertisedLive = () => cm<{ info?: LiveBadgeInfo | null }>(api.getlive)

/** Somebody has looked at the code; nobody waits for the reply. */
export const countLiveCard = (type: number) => void cm(api.live_num, { type })
