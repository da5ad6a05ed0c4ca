import type { Prepared } from '@/areas/shop'
import { api, cm, post, type RequestOptions } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { ArticleCheckout, ArticleReply } from './types'

/** `sid` is who has shared it. */
export const article = (id?: string, sid: string | number = 0, options?: RequestOptions) =>
  cm<ArticleReply>(api.materialInfo, { id, sid }, options)

export const articleCheckout = (id?: string) => cm<ArticleCheckout>(api.materialPayment, { id })
/** `type` 1: points pay their part. */
export const orderArticle = (id: string | undefined, type: 0 | 1) =>
  post<Prepared>(api.materialPaymentAction, { id, type })

/** It has been shared, and can be read for that. */
export const unlockArticle = (id: number) => post(api.materialShare, { id })

export const ownsArticle = (id?: string) =>
  isThere(
    () => article(id, 0, { showToast: false }),
    ({ info }) => Number(info.buy_status) !== 0,
  )
