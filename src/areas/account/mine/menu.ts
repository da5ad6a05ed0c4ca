import type { QueryInput, Route } from '@/phone/pages'
import type { ReadFlags } from '../types'

export interface MenuEntry {
  name: string
  icon: string
  /** The page it opens. The one without a page offers customer service. */
  route?: Route
  query?: QueryInput
  /** Whether something unread waits there. */
  unread?: (flags: ReadFlags) => unknown
}

export const menu: readonly MenuEntry[] = [
  { name: '我的订单', icon: 'mine_menu_0', route: 'pages2/ptGoodsDetail/order' },
  { name: '我的下载', icon: 'mine_menu_1', route: 'pages1/video_list/videoDown' },
  {
    name: '我的答疑',
    icon: 'wddy',
    route: 'pages2/addQuestion/myQuestion',
    unread: ({ qa_release, qa_urge }) => qa_release || qa_urge,
  },
  {
    name: '建议反馈',
    icon: 'mine_menu_4',
    route: 'pages2/complaint/complaint',
    query: { typeText: '建议反馈' },
    unread: ({ feedback }) => feedback,
  },
  { name: '常见问题', icon: 'mine_menu_9', route: 'pages3/customerService/customerService' },
  { name: '联系客服', icon: 'mine_menu_5' },
  { name: '优惠券/激活码', icon: 'mine_menu_8', route: 'pages3/couponList/couponList' },
  { name: '关于我们', icon: 'mine_menu_3', route: 'pages/aboutMe/aboutMe' },
  { name: '功能设置', icon: 'mine_menu_6', route: 'pages/set/set' },
]
