import type { Prepared } from '@/areas/shop'
import { api, cm, post, quietly, type RequestOptions } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { ArticleCheckout, ArticleReply } from './types'

/** `sid` is the id of the user who shared the article. */
export const article = (id?: string, sid: string | number = 0, options?: RequestOptions) =>
  cm<ArticleReply>(api.materialInfo, { id, sid }, options)

export const articleCheckout = (id?: string) => cm<ArticleCheckout>(api.materialPayment, { id })
/** `type` 1: a part is paid with points. */
export const orderArticle = (id: string | undefined, type: 0 | 1) =>
  post<Prepared>(api.materialPaymentAction, { id, type })

/** Tells the service that the article was shared, which unlocks it. */
export const unlockArticle = (id: number) => post(api.materialShare, { id })

export const ownsArticle = (id?: string) =>
  isThere(
    () => article(id, 0, quietly),
    ({ info }) => info.buy_status,
  )
