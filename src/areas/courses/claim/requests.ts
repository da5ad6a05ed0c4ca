import { api, cm, post } from '@/request'
import { isThere, sendOnce } from '@/store/sendOnce'

/** A course that was bought in another shop. */
export interface ClaimRow {
  id: number
  title: string
  cover_img: string
  /** 1: the user has it by now. */
  status: number
  type: number
  temp_type: number
}

export interface ClaimOverview {
  /** The number that the courses were ordered with; empty or `null` while there is none. */
  mobile: string | null
  /** A picture that leads to customer service. */
  er_code: string
  lists: ClaimRow[]
  /** Pictures of what else there is; some lead to a page. */
  items?: { image: string; applet_url?: string }[]
}

export const overview = () => cm<ClaimOverview>(api.sceneTiktok)
export const bindNumber = (mobile: string) => post(api.sceneMobile, { mobile })

const hasClaimed = (wanted: number) =>
  isThere(overview, ({ lists }) => lists.some(({ id, status }) => id === wanted && status === 1))
export const claim = (id: number) =>
  sendOnce(`claim ${id}`, hasClaimed(id), () => post(api.sceneReceive, { id }))
