import { messaging, type ImGroupMember } from '@/phone/outside/messaging'

/** The service gives so many at most. */
const count = 100

/** Everybody in a group. */
export async function allMembers(groupID: string): Promise<ImGroupMember[]> {
  const all: ImGroupMember[] = []
  let offset = 0
  do {
    const page = await messaging.getGroupMemberList(groupID, { count, offset })
    all.push(...page.memberList)
    offset = page.offset
  } while (offset)
  return all
}
