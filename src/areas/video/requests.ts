import type { StsCredential } from '@/phone/outside/player'
import { api, cm, failed, post } from '@/request'
import type { BulletComment } from './types'

/** What people wrote at a part of a lesson's film, given in ms; nothing when it can't be had now. */
export async function commentsBetween(
  chapter_id: string | number,
  start_time: number,
  end_time: number,
): Promise<BulletComment[] | undefined> {
  const reply = await cm<{ list?: BulletComment[] }>(api.bulletChatIndex, {
    start_time,
    end_time,
    chapter_id,
  })
  return failed(reply) ? undefined : (reply?.list ?? [])
}

export const renewCredential = () => cm<{ info: StsCredential }>(api.courseVideoSts)

export const logFailure = (record: string) => post(api.debugLog, { record })

/** Tells the service which quality somebody has picked for a video. */
export const reportQuality = (id: string | number, video_id: string, definition: string) =>
  post(api.videoDefinition, { id, video_id, definition })
