import { api, cm, failed, post, quietly, type Reply, type ReplyEnvelope } from '@/request'
import type { BoundGoods, LiveItem, LivePlayData } from './types'

/** The account is empty for people who can't take part in the messaging yet. */
export const messagingAccount = () => cm<{ account?: string }>(api.imCheck_im, {}, quietly)

/** `more` 1: the user has further classes on air. */
export const recommendedLive = () =>
  post<{ info?: Partial<LiveItem>; more?: number }>(api.liveV2Recommend, {}, quietly)

/** Notes in each class when the service was asked for it. */
async function dated(asking: Promise<Reply<{ list: LiveItem[] }>>) {
  const asked = Date.now()
  const reply = await asking
  if (!failed(reply)) for (const live of reply?.list ?? []) live.asked = asked
  return reply
}

/** Every class of an exam subject that is on air or to come. */
export const lives = (basic_type: number | string | undefined) =>
  dated(cm(api.liveV2Get_list, { basic_type }))

interface ReplayFilter {
  basic_type: number | string | undefined
  /** 1 exclusive, 2 public. */
  type: number
  /** 0 all, 1 seen, 2 begun, 3 not yet seen. */
  status: number
  keywords: string
}
export const replays = (filter: ReplayFilter) =>
  dated(cm(api.liveV2My_lives, { ...filter, page: 1, limit: 20 }))

/** `null` counts as no reply: there is nothing to play. */
export const playData = async (live_id: number, pwd?: string) =>
  (await cm<LivePlayData>(api.liveGet_play_url, { live_id, pwd })) ?? undefined

/** Books a class, or gives it back when it was booked. */
export const toggleBooking = (live_id: number) =>
  post<ReplyEnvelope>(api.liveV2Appointment, { live_id }, { isAllres: true, showToastSuccess: true })

export const boundGoods = ({ bind_goods_type, bind_goods_id: id }: LiveItem) =>
  cm<{ info?: BoundGoods }>(bind_goods_type === 1 ? api.thirdCourseDetails : api.thirdClassesInfo, { id })

/** Keeps where somebody has stopped in a recording. Nobody is told when it does not arrive. */
export const recordReplay = (live_id: number, seconds: number) =>
  post(api.liveV2Live_record, { live_id, seconds }, quietly)
