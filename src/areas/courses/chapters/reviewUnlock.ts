import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { changed } from '@/store/changes'
import { session, whoIsHere } from '@/store/session'
import { once } from '@/utils/once'
import { unlockByReview } from './requests'

/** The person went to the app store for a review, which unlocks a course when they come back. */
interface Review {
  isGoEvauate: boolean
  evauateCourse_id: number | null
  /** Which course tab was open on the home tab. */
  navsCurrent: number | null
}

/** The last one that still waits, with those of other courses from before it. */
interface ReviewUnlockPending extends Review {
  earlier?: Review[]
}

declare module '@/phone/storage' {
  interface StoredValues {
    changeIsGoEvauate: ReviewUnlockPending
  }
}

const none: Review = { isGoEvauate: false, evauateCourse_id: null, navsCurrent: null }

function waiting(): Review[] {
  const { earlier = [], ...last }: ReviewUnlockPending = storage.get('changeIsGoEvauate') ?? none
  return last.isGoEvauate ? [...earlier, last] : []
}

/** Forgets the review of a course; `next` waits from now on. */
function replace(courseId: number | null, ...next: Review[]): void {
  const reviews = [...waiting().filter(({ evauateCourse_id }) => evauateCourse_id !== courseId), ...next]
  const last = reviews.pop() ?? none
  storage.set('changeIsGoEvauate', reviews.length ? { ...last, earlier: reviews } : last)
}

export function rememberReview(courseId: number, navsCurrent: number | null = null): void {
  replace(courseId, { isGoEvauate: true, evauateCourse_id: courseId, navsCurrent })
}

/**
 * Claims the waiting unlocks whenever the page is shown. Without a reply they go on waiting. `unlocked` is called before
 * the change of `courses` is told.
 */
export function useReviewUnlock(unlocked?: (review: Review) => void): void {
  const claim = once(async () => {
    const isStillHere = whoIsHere()
    for (const review of session.token ? waiting() : []) {
      const reply = await unlockByReview(review.evauateCourse_id)
      if (!reply || !isStillHere()) return
      replace(review.evauateCourse_id)
      if (reply.code !== 1) continue
      toast(reply.msg, 2000)
      unlocked?.(review)
      changed('courses')
    }
  })
  usePage().onShow(() => void claim())
}
