import type { Reply } from '@/request'
import { isThere, sendOnce } from '@/store/sendOnce'

interface Liked {
  id: number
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
 * Likes something, or takes the like back, as `wanted`. The service can only toggle a like: a second request would undo the
 * first. So after a lost reply `now` loads the item, to see whether the first has arrived.
 */
export const setLiked = (
  name: string,
  wanted: boolean,
  now: () => Promise<Reply<Liked | null>>,
  toggle: () => Promise<unknown>,
) => {
  const look = isThere(now, item => isLiked(item) === wanted)
  return sendOnce(`like ${name} ${wanted}`, look, toggle)
}
