import { api, cm } from '@/request'
import type { LiveItem, LivePlayData } from './types'

const post = { type: 'post' }

/** `more` 1: the user has further classes on air. */
export const recommendedLive = () =>
  cm<{ info?: Partial<LiveItem>; more?: number }>(api.liveV2Recommend, {}, post)

export const playData = (live_id: number, pwd?: string) =>
  cm<LivePlayData>(api.liveGet_play_url, { live_id, pwd })

/** Books a class, or gives it back when it was booked. */
export const toggleBooking = (live_id: number) =>
  cm(api.liveV2Appointment, { live_id }, { ...post, showToastSuccess: true })
