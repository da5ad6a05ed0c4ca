import type { ClassGroup, FoundMember, GroupFile } from '@/areas/chat/types'
import { timeFormat } from '@/utils/dates'
import { get, paged, post, Refuse, type Call, type World } from '../../core'
import { accounts, userOf } from '../account/accounts'
import { chatsOf, profileOf, type Group } from './chats'
import { groupFiles } from './groupFiles'

/** The groups of somebody's classes. */
function classGroups(world: World, userID = ''): ClassGroup[] {
  return [...chatsOf(world).groups.values()]
    .filter(({ members, kind }) => kind === 'class' && members.has(userID))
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

function classAsked(call: Call): Group {
  const group = chatsOf(call.world).groups.get(call.required('group_id'))
  if (!group?.members.has(userOf(call).im_account ?? '')) throw new Refuse('您不是该群成员')
  return group
}

post('index', 'im/search_student', call => {
  const words = call.text('keywords')
  const list = [...classAsked(call).members].flatMap<FoundMember>(([member_id, { nameCard }]) => {
    const { nick = '', avatar = '' } = profileOf(call.world, member_id) ?? {}
    return `${nameCard} ${nick}`.includes(words) ? { member_id, nickname: nick || member_id, avatar } : []
  })
  return { list }
})

get('index', 'file/file_list', call => {
  classAsked(call)
  const [from, to] = [call.number('start_time'), call.number('end_time', Infinity)]
  const files = groupFiles(call.world).filter(
    ({ type, filename, time }) =>
      type === call.number('type', 1) && filename.includes(call.text('keyword')) && time >= from && time < to,
  )
  const { rows, more } = paged(call, files)
  const list = rows.map<GroupFile>(({ url, filename, time }) => ({
    url,
    filename,
    createtime: timeFormat(time),
  }))
  return { list, more }
})
