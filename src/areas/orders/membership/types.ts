import type { ListedCourse } from '@/ui/courses/openCourse'

interface MemberInfo {
  avatar: string
  nickname: string
  /** A line on the member card. */
  text: string
  /** The days of membership that are left; 0: not a member. */
  day_num: number
  /** 1: the first plan costs less at the first purchase. */
  first_status: number
  /** 1: the member has taken the points that come with their plan. */
  receive_status: number
  rights: Benefit[]
  right_num: number
  /** More than 0: the person can give a week to a friend. */
  vip_status: number
  /** The person's own id, for the link to the friend. */
  mid: number
  /** 1: the offer for the first purchase ends today. */
  last_day?: number
}

/** Something that members may use: a course or articles. */
export interface Benefit extends Pick<ListedCourse, 'id' | 'type' | 'temp_type'> {
  icon: string
  /** 1: a course. */
  mold_type: number
  /** More than 0: something in it is new. */
  update_status: number
}

export interface Plan {
  id: number
  name: string
  /** A few words at the foot of the plan's tile. */
  label: string
  /** The price for one month, and for the whole plan. */
  month_price: string
  price: string
  /** The text of the offer for the first purchase. */
  button_text?: string
  /** The points that come with the plan. */
  integral: number
}

export interface MemberCard {
  info: MemberInfo
  lists: Plan[]
}
