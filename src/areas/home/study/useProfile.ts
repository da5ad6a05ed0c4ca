import { ref, shallowRef, type Ref } from 'vue'
import { loadProfile, type UserProfile } from '@/areas/account'
import { modal } from '@/phone/overlays'
import { navigateTo, usePage } from '@/phone/pages'
import { failed } from '@/request'
import { store } from '@/store'
import { classLook, keepMembership } from '@/store/classLook'
import { session } from '@/store/session'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import { headerColour } from './header'
import { guideRead } from './requests'
import type { HeldClassRow } from '@/areas/courses'

/** The user's figures, and what else the study centre learns from the profile. */
export function useProfile(classes: Ref<readonly HeldClassRow[]>) {
  const page = usePage()
  const profile = shallowRef<UserProfile>()
  /** The header's colour until the page is scrolled. */
  const header = ref<string>()
  let scrolled = false
  page.onScroll(top => {
    scrolled = top > 0
    header.value = undefined
  })

  const newest = latest(loadProfile)
  async function load(): Promise<void> {
    const id = session.user?.id
    const reply = await newest()
    if (failed(reply) || !reply?.info || id === undefined || session.user?.id !== id) return
    profile.value = reply.info
    paintHeader(id, reply.info)
    if (!reply.info.mobile && classes.value.length && page.onTop) void askForNumber()
  }

  function paintHeader(id: number, info: UserProfile): void {
    const newMember = keepMembership(id, info.svip)
    header.value = headerColour({
      dark: store.theme === 'dark',
      scrolled,
      member: info.svip === 1,
      ownLook: classLook.isOn,
      newMember,
    })
  }

  /** For members of a class: its teachers need a number to reach them. */
  const askForNumber = once(async () => {
    const complete = await modal({
      title: '用户信息完善提醒',
      content: '尊敬的VIP用户您好，为老师能够第一时间联系到您，请前往个人中心完善信息。',
      cancelText: '拒绝',
      confirmText: '完善信息',
    })
    if (complete) navigateTo('pages2/userinfo/userinfo')
  })

  async function closeGuide(): Promise<void> {
    profile.value = { ...profile.value!, im_guide: 0 }
    if (!failed(await guideRead())) void load()
  }

  return { profile, header, load, closeGuide }
}
