import { computed, shallowRef } from 'vue'
import {
  messaging,
  type ImGroupMember,
  type ImGroupProfile,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { toast } from '@/phone/overlays'
import { once } from '@/utils/once'
import { chatKinds } from '../chatKinds'
import { useImLoaded } from '../useImLoaded'
import { changeGroup } from './changeGroup'
import { complaints, type Person } from './people'

/** How many members the group's page shows at most. */
const most = 15

const personOf = (member: ImGroupMember): Person => ({
  ...member,
  name: chatKinds.group.nameOf({ ...member, from: member.userID }),
})

/** A group's profile, the user's own membership, and the first members. */
export function useGroupInfo(id: string) {
  const group = shallowRef<ImGroupProfile>()
  const self = shallowRef<ImGroupMember>()
  const owner = shallowRef<ImGroupMember>()

  const profile = useImLoaded(() => messaging.getGroupProfile(id), {
    show(found) {
      group.value = found
      void leading.load()
    },
  })
  const leading = useImLoaded(
    () => messaging.getGroupMemberProfile(id, [messaging.userID ?? '', group.value!.ownerID]),
    {
      show(known) {
        self.value = known.find(({ userID }) => userID === messaging.userID)
        owner.value = known.find(({ role }) => role === 'Owner')
      },
    },
  )
  const first = useImLoaded(() => messaging.getGroupMemberList(id, { count: most, offset: 0 }))
  void profile.load()
  void first.load()

  return {
    /** Both for `LoadState`. */
    profile,
    first,
    group,
    self,
    leads: computed(() => Boolean(self.value && self.value.role !== 'Member')),
    /** The owner stands first, even if they joined late and aren't among the loaded members. */
    people: computed<Person[]>(() => {
      const members = first.data.value?.memberList ?? []
      const of = (role: ImGroupMember['role']) => members.filter(one => one.role === role).map(personOf)
      if (!members.length) return []
      const owners = owner.value ? [personOf(owner.value)] : of('Owner')
      return [...owners, complaints, ...of('Admin'), ...of('Member')]
    }),

    muteAll: once(async (muteAllMembers: boolean) => {
      const before = group.value!
      group.value = { ...before, muteAllMembers }
      try {
        await changeGroup(id, { muteAllMembers })
        toast('设置成功')
      } catch (reason) {
        group.value = { ...group.value, muteAllMembers: before.muteAllMembers }
        toast((reason as MessagingFailure).message)
      }
    }),
  }
}
