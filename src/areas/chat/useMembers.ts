import { watch } from 'vue'
import { messaging, type ImGroupMember } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { store } from '@/store'
import { usePagedList, type PagedList } from '@/ui/usePagedList'

/** All members of a group. After the first `count`, the other pages load by themselves. */
export function useMembers(groupID: string, count: number): PagedList<ImGroupMember> {
  const members = usePagedList(
    page =>
      messaging.getGroupMemberList(groupID, { count, offset: (page - 1) * count }).catch(() => undefined),
    ({ memberList, offset }) => ({ rows: memberList, more: offset }),
    ({ userID }) => userID,
  )
  watch(members.state, state => state === 'ready' && void members.more())
  const askAgain = () => void (members.state.value === 'failed' && members.more())
  watch(() => store.imStatus === 1, askAgain)
  usePage().onReturn(askAgain)
  return members
}
