import { api, cm, failed, post, type Reply } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { BoardReply, GroupMedal, GroupReply } from './types'

export async function studyGroup(): Promise<Reply<GroupReply>> {
  const reply = await cm<GroupReply>(api.groupIndex)
  if (failed(reply)) return reply
  // Whoever has no group may be sent an empty one.
  return { ...reply, group: Object.keys(reply.group ?? {}).length ? reply.group : undefined }
}

/** The ranking of the day (type 1) or of the week (type 2). */
export const board = (page: number, type: number) => cm<BoardReply>(api.groupBoard, { page, type })
export const medal = (id: number) => cm<{ info: GroupMedal }>(api.groupMedalInfo, { id })

export const remindOthers = () => post(api.groupRemind)
export const editGroup = (texts: { name: string; signature: string }) => post(api.groupEdit, texts)

/** What the person would leave behind. */
export const beforeQuitting = () => cm<{ day: number; done_num: number }>(api.groupQuit)
export const quitGroup = () => post(api.groupQuit)
export const hasQuit = isThere(studyGroup, ({ group }) => !group)
