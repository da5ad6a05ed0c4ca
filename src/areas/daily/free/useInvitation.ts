import { ref } from 'vue'
import { navigateTo, usePage } from '@/phone/pages'
import { h5Share, linkTo } from '@/ui/share'
import type { FreeChapter, Invitation } from './types'

/**
 * Chapters that are open, or that friends open by a visit: the phone's button at the top right shares the chapter that
 * was tapped last.
 */
export function useInvitation(invitation: () => Invitation & { nickname?: string }) {
  const page = usePage()
  const cid = ref<Invitation['cid']>()

  page.onBarButton(() => {
    const { nickname, ...given } = invitation()
    if (nickname === undefined) return
    const href = linkTo('pages1/free/free', { ...given, cid: cid.value ?? given.cid })
    h5Share('/static/logo.png', `${nickname}邀你一起免费学`, '成功点击后即可免费学习', href)
  })

  return {
    /** Answers false for one that is still locked, which is the one to share from then on. */
    open({ id, course_id, status }: FreeChapter, isVideo: boolean): boolean {
      if (status === 0) {
        cid.value = id
        return false
      }
      const route = isVideo ? 'pages1/video_list/video_look' : 'pages1/topic_list/practice'
      return navigateTo(route, { course_id, chapter_id: id })
    },
  }
}
