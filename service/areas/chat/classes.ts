import type { ClassGroup } from '@/areas/chat/types'
import { get, paged, type World } from '../../core'
import { accounts, userOf } from '../account/accounts'
import { chatsOf } from './chats'

/** The groups of somebody's classes. */
function classGroups(world: World, userID = ''): ClassGroup[] {
  return [...chatsOf(world).groups.values()]
    .filter(({ members, isPassing }) => members.has(userID) && !isPassing)
    .map(({ groupID, name, avatar }) => ({ group_id: groupID, name, icon: avatar }))
}

get('index', 'im/index', call => {
  const name = call.text('name')
  const groups = classGroups(call.world, userOf(call).im_account).filter(group => group.name.includes(name))
  const { rows: lists, total_page } = paged(call, groups)
  return { lists, total: groups.length, total_page }
})

get('index', 'im/get_user_grades', call => ({
  list: paged(call, classGroups(call.world, call.required('account'))).rows,
}))

get('index', 'im/check_teacher', call => {
  const account = accounts(call.world).find(({ im_account }) => im_account === call.required('account'))
  return { teacher: Number(account?.teacher === 1) }
})
