import type { Prepared } from '@/areas/shop'
import { api, cm, post, quietly, type RequestOptions } from '@/request'
import { isThere, oneMore } from '@/store/sendOnce'
import type { MemberCard, Plan } from './types'

/** `sid` is the friend who gave the person a free week. */
export const memberCard = (sid?: string, options?: RequestOptions) =>
  cm<MemberCard>(api.getvipCard, { sid }, options)

export const orderCard = (id?: Plan['id']) => post<Prepared>(api.postVipCard, { id })
/** Claims the points that come with the plan. */
export const takePoints = () => post(api.receive)

const ownCard = () => memberCard(undefined, quietly)
/** The days of membership that are left; they tell whether a purchase has worked, as each adds some. */
export const memberDays = oneMore(ownCard, ({ info }) => info.day_num)
export const hasTakenPoints = isThere(ownCard, ({ info }) => info.receive_status === 1)
