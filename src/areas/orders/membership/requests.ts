import type { Prepared } from '@/areas/shop'
import { api, cm, failed, post, type RequestOptions } from '@/request'
import type { MemberCard, Plan } from './types'

/** `sid` is the friend whose present has led here. */
export const memberCard = (sid?: string, options?: RequestOptions) =>
  cm<MemberCard>(api.getvipCard, { sid }, options)

export const orderCard = (id?: Plan['id']) => post<Prepared>(api.postVipCard, { id })
/** The points that come with the plan. */
export const takePoints = () => post(api.receive)

/** Looked up when a reply is lost. */
export async function memberInfo() {
  const reply = await memberCard(undefined, { showToast: false })
  return failed(reply) ? undefined : reply.info
}
