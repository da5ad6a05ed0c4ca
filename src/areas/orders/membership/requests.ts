import type { Prepared } from '@/areas/shop'
import { api, cm, post, type RequestOptions } from '@/request'
import { lookFor } from '@/store/sendOnce'
import type { MemberCard, Plan } from './types'

/** `sid` is the friend whose present has led here. */
export const memberCard = (sid?: string, options?: RequestOptions) =>
  cm<MemberCard>(api.getvipCard, { sid }, options)

export const orderCard = (id?: Plan['id']) => post<Prepared>(api.postVipCard, { id })
/** The points that come with the plan. */
export const takePoints = () => post(api.receive)

/** Looks for something in what the person is as a member. */
export const memberHas = (finds: (info: MemberCard['info']) => number | boolean) =>
  lookFor(
    () => memberCard(undefined, { showToast: false }),
    ({ info }) => finds(info),
  )
