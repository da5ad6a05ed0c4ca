import { watch } from 'vue'
import { messaging, type ImGroupMember } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { store } from '@/store'
import { usePagedList, type PagedList } from '@/ui/usePagedList'
import { refusalOf } from './refusalOf'

/** The members of a group, up to `count` on each page. A service may give fewer: it says where the next page begins. */
export function useMembers(groupID: string, count: number): PagedList<ImGroupMember> {
  let next = 0
  return usePagedList(
    page => messaging.getGroupMemberList(groupID, { count, offset: page === 1 ? 0 : next }).catch(refusalOf),
    ({ memberList, offset }) => {
      next = offset
      return { rows: memberList, more: offset }
    },
    ({ userID }) => userID,
  )
}

/** All members of a group: after the first page, the others load by themselves. */
export function useAllMembers(groupID: string, count: number): PagedList<ImGroupMember> {
  const members = useMembers(groupID, count)
  watch(members.state, state => state === 'ready' && void members.more())
  const askAgain = () => void (members.state.value === 'failed' && members.more())
  watch(() => store.imStatus === 1, askAgain)
  usePage().onReturn(askAgain)
  return members
}
