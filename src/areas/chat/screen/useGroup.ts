import { shallowRef, watch } from 'vue'
import {
  messaging,
  notAMember,
  tipOf,
  type ImGroupProfile,
  type ImMessage,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { store } from '@/store'
import { bus } from '@/store/bus'
import { imLogin } from '@/store/messaging'
import { conversationOf } from '../openChat'
import { reportGroupFailure } from '../requests'

/** The client has words of its own for it. */
const toldByClient = 2801

/** A group's profile, as it is now. */
export function useGroup(id: string) {
  const profile = shallowRef<ImGroupProfile>()

  async function load(): Promise<void> {
    try {
      const group = await messaging.getGroupProfile(id)
      profile.value = group
      if (!group.name) complain(1, group)
    } catch (reason) {
      const { code, message } = reason as MessagingFailure
      if (code === notAMember) toast('您不是该群成员', 2000)
      else if (code === toldByClient) toast(message, 2000)
      else complain(2, { code, message })
    }
  }
  /** The client may have lost its sign-in. */
  function complain(place: number, reply: object): void {
    void imLogin()
    reportGroupFailure(place, id, reply)
  }

  const isOnline = () => store.imStatus === 1
  // Who changes the group hears no tip of it.
  usePage().onShow(() => isOnline() && void load())
  watch(isOnline, online => online && void load())

  const conversationID = conversationOf('group', id)
  function follow(message: ImMessage): void {
    const change = message.conversationID === conversationID && tipOf(message)?.newGroupProfile
    if (!change || !profile.value) return
    const { groupName: name = profile.value.name, muteAllMembers = profile.value.muteAllMembers } = change
    profile.value = { ...profile.value, name, muteAllMembers: Boolean(muteAllMembers) }
  }
  bus.on('newMsg3', batch => batch.forEach(follow))

  return profile
}
