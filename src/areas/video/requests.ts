import { api, cm, failed } from '@/request'
import type { BulletComment } from './types'

/** What people wrote at a part of a lesson's film, given in ms; nothing when it can't be had now. */
export async function commentsBetween(
  chapter_id: string | number,
  start_time: number,
  end_time: number,
): Promise<BulletComment[] | undefined> {
  const reply = await cm<{ list?: BulletComment[] | null }>(api.bulletChatIndex, {
    start_time,
    end_time,
    chapter_id,
  })
  return failed(reply) ? undefined : (reply?.list ?? [])
}
