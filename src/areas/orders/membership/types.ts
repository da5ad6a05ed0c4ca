import type { ListedCourse } from '@/ui/courses/openCourse'

interface MemberInfo {
  avatar: string
  nickname: string
  /** Stands on the card. */
  text: string
  /** How many days of membership are left; more than 0 makes a member. */
  day_num: number
  /** 1: the first plan costs less at the first purchase. */
  first_status: number
  /** 1: the member has taken the points that come with their plan. */
  receive_status: number
  rights: Benefit[]
  right_num: number
  /** More than 0: the person can give a week to a friend. */
  vip_status: number
  /** Who gives it. */
  mid: number
  /** 1: the offer for the first purchase ends today. */
  last_day?: number
}

/** Something that members may use: a course, or what there is to read. */
export interface Benefit extends Pick<ListedCourse, 'id' | 'type' | 'temp_type'> {
  icon: string
  /** 1: a course. */
  mold_type: number
  /** More than 0: there is something new in it. */
  update_status: number
}

export interface Plan {
  id: number
  name: string
  /** A few words at the foot of its tile. */
  label: string
  /** For a month, and for all of it. */
  month_price: string
  price: string
  /** What the offer for the first purchase says. */
  button_text?: string
  /** The points that come with it. */
  integral: number
}

export interface MemberCard {
  info: MemberInfo
  lists: Plan[]
}
