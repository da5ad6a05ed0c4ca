import { ref } from 'vue'
import { navigateTo, usePage } from '@/phone/pages'
import { lessonRoute } from '@/ui/courses/lessonRoute'
import { h5Share, linkTo } from '@/ui/share'
import type { FreeChapter, Invitation } from './types'

/**
 * Some chapters are locked until friends follow a link to them. The button at the top right shares the link to the locked
 * chapter that was tapped last.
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
    /** Opens a chapter. If it is locked, this returns false, and the link to it is the one that is shared. */
    open({ id, course_id, status }: FreeChapter, isVideo: boolean): boolean {
      if (status === 0) {
        cid.value = id
        return false
      }
      const route = isVideo ? lessonRoute() : 'pages1/topic_list/practice'
      return navigateTo(route, { course_id, chapter_id: id })
    },
  }
}
