import type { Prepared } from '@/areas/shop'
import { api, cm, post, type RequestOptions } from '@/request'
import { isThere, oneMore } from '@/store/sendOnce'
import type { MemberCard, Plan } from './types'

/** `sid` is the friend whose present has led here. */
export const memberCard = (sid?: string, options?: RequestOptions) =>
  cm<MemberCard>(api.getvipCard, { sid }, options)

export const orderCard = (id?: Plan['id']) => post<Prepared>(api.postVipCard, { id })
/** The points that come with the plan. */
export const takePoints = () => post(api.receive)

const quietly = () => memberCard(undefined, { showToast: false })
/** How long the person is a member: a card adds to it. */
export const memberDays = oneMore(quietly, ({ info }) => Number(info.day_num))
export const hasTakenPoints = isThere(quietly, ({ info }) => Number(info.receive_status) === 1)
