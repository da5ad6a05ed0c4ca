import { ref, shallowRef } from 'vue'
import { keepMembership, loadProfile, type UserProfile } from '@/areas/account'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { failed } from '@/request'
import { store } from '@/store'
import { session } from '@/store/session'
import { latest } from '@/utils/latest'
import { headerColour } from './header'

/** The user's figures, and the header's colour that depends on their membership. */
export function useProfile() {
  const page = usePage()
  const profile = shallowRef<UserProfile>()
  const header = ref<string>()
  page.onScroll(() => (header.value = undefined))

  const newest = latest(loadProfile)
  async function refresh(): Promise<void> {
    const id = session.user?.id
    const reply = await newest()
    if (failed(reply) || !reply?.info || id === undefined || session.user?.id !== id) return
    profile.value = reply.info
    const look = storage.get('svip')
    keepMembership(id, reply.info)
    const member = Number(reply.info.svip) === 1
    header.value = headerColour({
      dark: store.theme === 'dark',
      scrolled: (page.scroller?.scrollTop ?? 0) > 0,
      member,
      ownLook: look === 1,
      newMember: member && look === undefined,
    })
  }
  return { profile, header, refresh }
}
