import { navigateTo, redirectTo, switchTab } from '@/phone/pages'
import { openCourseTab } from '@/store/courseTab'

/** A button that leads on from the result of a purchase. */
export interface Exit {
  name: string
  go(): unknown
}

/** The orders, on the tab with posted goods. */
const postedOrders = ['pages2/ptGoodsDetail/order', { current: 1 }] as const
const openPostedOrders = () => redirectTo(...postedOrders)

export const exits = {
  home: { name: '返回首页', go: () => switchTab('pages/tabbar/index') },
  studyCentre: { name: '去学习', go: () => switchTab('pages/tabbar/study1') },
  ownCourses: { name: '去学习', go: () => openCourseTab(3) },
  orders: { name: '查看订单', go: () => navigateTo(...postedOrders) },
  postedOrders: { name: '去查看', go: openPostedOrders },
  /** The order waits there to be paid. */
  unpaidOrder: { name: '确认离开', go: openPostedOrders },
} satisfies Record<string, Exit>
