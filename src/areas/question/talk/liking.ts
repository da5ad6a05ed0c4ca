import type { Reply } from '@/request'
import { isThere, sendOnce } from '@/store/sendOnce'
import type { Id } from '../types'

interface Liked {
  id: Id
  like_num: number
  /** Above 0 when the person likes it. */
  like_status?: number
}

export const isLiked = (item: Liked | null) => Boolean(item?.like_status)

/** Shows something as liked, or no longer. */
export function showLiked(item: Liked, liked: boolean): void {
  if (isLiked(item) === liked) return
  item.like_status = Number(liked)
  item.like_num += liked ? 1 : -1
}

/**
 * Likes what is called `name`, or no longer: `wanted` is what the person sees their tap do. The service only ever turns a
 * like over, so that a second request would undo the first: `now` asks how it stands.
 */
export const setLiked = (
  name: string,
  wanted: boolean,
  now: () => Promise<Reply<Liked | null>>,
  turnOver: () => Promise<unknown>,
) => {
  const look = isThere(now, item => isLiked(item) === wanted)
  return sendOnce(`like ${name} ${wanted}`, look, turnOver)
}
