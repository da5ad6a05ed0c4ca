import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { changed } from '@/store/changes'
import { session, whoIsHere } from '@/store/session'
import { once } from '@/utils/once'
import { unlockByReview } from './requests'

/** The person went to the app store for a review, which unlocks a course when they come back. */
interface ReviewUnlockPending {
  isGoEvauate: boolean
  evauateCourse_id: number | null
  /** Which course tab was open on the home tab. */
  navsCurrent: number | null
}

declare module '@/phone/storage' {
  interface StoredValues {
    changeIsGoEvauate: ReviewUnlockPending
  }
}

export function rememberReview(courseId: number, navsCurrent: number | null = null): void {
  storage.set('changeIsGoEvauate', { isGoEvauate: true, evauateCourse_id: courseId, navsCurrent })
}

/**
 * Claims a waiting unlock whenever the page is shown. Without a reply it goes on waiting. `unlocked` is called before
 * the change of `courses` is told.
 */
export function useReviewUnlock(unlocked?: (pending: ReviewUnlockPending) => void): void {
  const claim = once(async () => {
    const pending = storage.get('changeIsGoEvauate')
    if (!pending?.isGoEvauate || !session.token) return
    const isStillHere = whoIsHere()
    const reply = await unlockByReview(pending.evauateCourse_id)
    if (!reply || !isStillHere()) return
    // Another course's review may wait by now.
    if (storage.get('changeIsGoEvauate')?.evauateCourse_id === pending.evauateCourse_id)
      storage.set('changeIsGoEvauate', { isGoEvauate: false, evauateCourse_id: null, navsCurrent: null })
    if (Number(reply.code) !== 1) return
    toast(reply.msg, 2000)
    unlocked?.(pending)
    changed('courses')
  })
  usePage().onShow(() => void claim())
}
