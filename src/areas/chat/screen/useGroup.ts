import { shallowRef, watch } from 'vue'
import {
  messaging,
  notAMember,
  tipOf,
  toldByClient,
  type ImGroupProfile,
  type ImMessage,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { bus } from '@/store/bus'
import { isLater } from '../messageList'
import { conversationOf } from '../openChat'
import { reportGroupFailure } from '../requests'
import { useImLoaded } from '../useImLoaded'

/** Up to this number, events are somebody's coming or going: the group has another number of members then. */
const lastOfMembers = 3

/** A group's profile, kept up to date. */
export function useGroup(id: string) {
  const profile = shallowRef<ImGroupProfile>()

  const { load, failure } = useImLoaded(() => messaging.getGroupProfile(id), {
    show(group) {
      profile.value = group
      if (!group.name) reportGroupFailure(1, id, group)
    },
  })
  usePage().onShow(() => void load()) // the user's own changes come without a tip
  watch(failure, failed => {
    if (!failed) return
    const { code, message } = failed
    if (code === notAMember) toast('您不是该群成员', 2000)
    else if (code === toldByClient) toast(message, 2000)
    else reportGroupFailure(2, id, { code, message })
  })

  const conversationID = conversationOf('group', id)
  let newest: ImMessage | undefined
  function follow(message: ImMessage): void {
    const tip = message.conversationID === conversationID ? tipOf(message) : undefined
    if (tip && tip.operationType <= lastOfMembers) void load()
    const change = tip?.newGroupProfile
    if (!change || !profile.value) return
    if (newest && isLater(newest, message)) return void load() // it may have been changed back since
    newest = message
    const { groupName: name = profile.value.name, muteAllMembers = profile.value.muteAllMembers } = change
    profile.value = { ...profile.value, name, muteAllMembers: Boolean(muteAllMembers) }
  }
  bus.on('received', batch => batch.forEach(follow))

  return profile
}
