import { messaging, type GroupChange, type MessagingFailure } from '@/phone/outside/messaging'

/**
 * Changes a group. If only the reply was lost, that counts as done: all members would hear of a second attempt, too.
 * Rejected with a `MessagingFailure`.
 */
export async function changeGroup(groupID: string, change: GroupChange): Promise<void> {
  try {
    await messaging.updateGroupProfile(groupID, change)
  } catch (failure) {
    if ((failure as MessagingFailure).code) throw failure
    const now = await messaging.getGroupProfile(groupID).catch(() => undefined)
    const fields = Object.keys(change) as (keyof GroupChange)[]
    if (!now || fields.some(field => now[field] !== change[field])) throw failure
  }
}
