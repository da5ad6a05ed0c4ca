/*
 * Answers calls about groups: joining and leaving, profiles, member lists, name cards, mutes and
 * the online count. A handler gets its group from groupAsked, or from ownGroup where only members
 * may ask, and changes that stored group in place. Joins, departures, profile changes and mutes
 * then go through tellGroup to deliver, which keeps them as messages of the chat; a new name card
 * is announced to nobody.
 */
import type { GroupChange, ImGroupMember, ImGroupProfile, ImGroupTip } from '@/phone/outside/messaging'
import { noSuchGroup, notAMember } from '@/phone/outside/messaging/failures'
import { post, Refuse, type Call, type World } from '../../core'
import { chatsOf, profileOf, type Group } from './chats'
import { senderOf } from './identity'
import { talkIn } from './liveTalk'
import { deliver } from './messages'

/**
 * A dissolved group may still be in the map, but it is answered like one that never existed.
 * Membership is not checked here, since joinGroup needs the group before the user is in it.
 */
function groupAsked(call: Call): Group {
  const group = chatsOf(call.world).groups.get(call.required('groupID'))
  if (!group || group.kind === 'dissolved') throw new Refuse('群组不存在', noSuchGroup)
  return group
}

/** The group that a call is about, if the user is one of its members. */
function ownGroup(call: Call): Group {
  const group = groupAsked(call)
  if (!group.members.has(senderOf(call))) throw new Refuse('您不是该群成员', notAMember)
  return group
}

/**
 * Refuses plain members only. A user who isn't in the group has no role and passes, so ownGroup
 * has to come first.
 */
function checkLeads({ members }: Group, userID: string): void {
  if (members.get(userID)?.role === 'Member') throw new Refuse('没有权限', notAMember)
}

/** Something happens in a group, and the others see it. */
function tellGroup(world: World, { groupID, name }: Group, from: string, tip: ImGroupTip): void {
  // The group's name is merged with what the tip brings: a mute with `{ to: userID }` goes out as
  // `{ groupName, to }`.
  const payload = { operatorID: from, ...tip, groupProfile: { groupName: name, ...tip.groupProfile } }
  deliver(world, { from, to: groupID, type: 'TIMGroupTipElem', payload })
}

/**
 * Gives a list of one or none, so that flatMap drops users who are not in the group or have no
 * profile.
 */
function memberOf(world: World, group: Group, userID: string): ImGroupMember[] {
  const member = group.members.get(userID)
  const profile = profileOf(world, userID)
  return member && profile ? [{ ...profile, ...member }] : []
}

post('messaging', 'joinGroup', call => {
  const group = groupAsked(call)
  const userID = senderOf(call)
  // Not awaited, because the talk goes on long after the reply. It stands before the membership
  // check so that a member who comes back can start it too.
  void talkIn(call.world, group)
  if (group.members.has(userID)) return 'AlreadyInGroup'
  const joinTime = Math.floor(Date.now() / 1000)
  group.members.set(userID, { role: 'Member', nameCard: '', joinTime, muteUntil: 0 })
  const memberList = memberOf(call.world, group, userID)
  tellGroup(call.world, group, userID, { operationType: 1, userIDList: [userID], memberList })
  return 'JoinedSuccess'
})

post('messaging', 'quitGroup', call => {
  const group = groupAsked(call)
  const userID = senderOf(call)
  // Read before the delete below, after which memberOf would find nobody.
  const memberList = memberOf(call.world, group, userID)
  if (group.members.get(userID)?.role === 'Owner') throw new Refuse('群主不能退出群组', notAMember)
  if (!group.members.has(userID)) return
  tellGroup(call.world, group, userID, { operationType: 3, userIDList: [userID], memberList })
  group.members.delete(userID)
})

post('messaging', 'getGroupProfile', (call): ImGroupProfile => {
  const { members, kind: _, ...profile } = ownGroup(call)
  const [ownerID = ''] = [...members].find(([, { role }]) => role === 'Owner') ?? []
  return { ...profile, memberCount: members.size, ownerID }
})

post('messaging', 'updateGroupProfile', call => {
  const group = ownGroup(call)
  const userID = senderOf(call)
  checkLeads(group, userID)
  // Picked by name, so that a call can't overwrite other parts of the group, such as its members.
  const { name, introduction, notification, muteAllMembers } = call.fields as GroupChange
  const change: GroupChange = { name, introduction, notification, muteAllMembers }
  // Only undefined means unchanged: `muteAllMembers: false` is stored and lifts the silence.
  for (const [field, value] of Object.entries(change))
    if (value !== undefined) Object.assign(group, { [field]: value })
  const newGroupProfile = { groupName: name, introduction, notification, muteAllMembers }
  tellGroup(call.world, group, userID, { operationType: 6, newGroupProfile })
})

/** No more members come at once, however many are asked for: messaging services have such limits. */
const most = 20

post('messaging', 'getGroupMemberList', call => {
  const group = ownGroup(call)
  const [count, offset] = [Math.min(call.number('count', 15), most), call.number('offset')]
  const page = [...group.members.keys()].slice(offset, offset + count)
  // With 45 members and a count of 20, the replies carry the offsets 20, 40 and then 0, which says
  // that nothing is left.
  const next = offset + count
  return {
    memberList: page.flatMap(userID => memberOf(call.world, group, userID)),
    offset: next < group.members.size ? next : 0,
  }
})

post('messaging', 'getGroupMemberProfile', call => {
  const group = ownGroup(call)
  return call.list('userIDList').flatMap(userID => memberOf(call.world, group, String(userID)))
})

post('messaging', 'setGroupMemberNameCard', call => {
  ownGroup(call).members.get(senderOf(call))!.nameCard = call.text('nameCard')
})

post('messaging', 'setGroupMemberMuteTime', call => {
  const group = ownGroup(call)
  const operator = senderOf(call)
  const userID = call.required('userID')
  const member = group.members.get(userID)
  checkLeads(group, operator)
  // The owner stands above everybody, an admin only above plain members. The owner can't be muted
  // at all.
  const isAbove = group.members.get(operator)!.role === 'Owner' || member?.role === 'Member'
  if (!member || member.role === 'Owner' || !isAbove) throw new Refuse('没有权限', notAMember)
  const seconds = call.number('muteTime')
  // In seconds: 60 at the time 1000 gives 1060, and 0 ends a mute at once.
  member.muteUntil = seconds ? Math.floor(Date.now() / 1000) + seconds : 0
  tellGroup(call.world, group, operator, { operationType: 7, groupProfile: { to: userID } })
})

post('messaging', 'getGroupOnlineMemberCount', call => {
  senderOf(call)
  const { members } = groupAsked(call)
  const online = new Set([...chatsOf(call.world).phones].map(({ userID }) => userID))
  return [...online].filter(userID => members.has(userID)).length
})
