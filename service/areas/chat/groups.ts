import type { ImGroupMember, ImGroupProfile, mutedInGroup } from '@/phone/outside/messaging'
import { Refuse, type World } from '../../core'
import { chatsOf, deliver, groupNamed, profileOf } from './chats'
import type { Group } from './sample'

const notAllowed = 10007
const muted: typeof mutedInGroup = 10017

export function groupOf(world: World, groupID: string): Group {
  const group = groupNamed(world, groupID)
  if (!group) throw new Refuse('群组不存在', 10010)
  return group
}

/** Refuses a message to a group from who is no member, or silenced with all the others. */
export function checkMaySpeak(world: World, to: string, userID: string): void {
  const group = groupNamed(world, to)
  if (!group) return
  const role = group.members[userID]
  if (!role) throw new Refuse('您不是群成员', notAllowed)
  if (group.muteAllMembers && role === 'Member') throw new Refuse('全体禁言中', muted)
}

/** A member comes or goes, and the others see it. */
function tellGroup(world: World, { groupID, name }: Group, operatorID: string, operationType: 1 | 3): void {
  const payload = { operationType, operatorID, groupProfile: { groupName: name } }
  deliver(world, { from: operatorID, to: groupID, type: 'TIMGroupTipElem', payload })
}

export function join(world: World, group: Group, userID: string): 'JoinedSuccess' | 'AlreadyInGroup' {
  if (userID in group.members) return 'AlreadyInGroup'
  group.members[userID] = 'Member'
  tellGroup(world, group, userID, 1)
  return 'JoinedSuccess'
}

export function quit(world: World, group: Group, userID: string): void {
  if (group.members[userID] === 'Owner') throw new Refuse('群主不能退出群组', notAllowed)
  if (!(userID in group.members)) return
  tellGroup(world, group, userID, 3)
  delete group.members[userID]
}

export function changeProfile(group: Group, userID: string, muteAllMembers: unknown): void {
  const role = group.members[userID]
  if (!role || role === 'Member') throw new Refuse('没有权限', notAllowed)
  if (typeof muteAllMembers === 'boolean') group.muteAllMembers = muteAllMembers
}

export function profileOfGroup({ members, ...profile }: Group): ImGroupProfile {
  return profile
}

export function membersOf(world: World, group: Group, userIDs: readonly string[]): ImGroupMember[] {
  return userIDs.flatMap(userID => {
    const role = group.members[userID]
    const profile = profileOf(world, userID)
    return role && profile ? { ...profile, role, nameCard: '' } : []
  })
}

export function onlineMembers(world: World, group: Group): number {
  const online = new Set([...chatsOf(world).phones].map(({ userID }) => userID))
  return [...online].filter(userID => userID in group.members).length
}
