import type { Id } from '@/areas/question'
import { api, cm } from '@/request'
import type { BoardReply, GroupMedal, GroupReply } from './types'

const post = { type: 'post' }

export const studyGroup = () => cm<GroupReply>(api.groupIndex)

/** The ranking of the day (type 1) or of the week (type 2). */
export const board = (page: number, type: number) => cm<BoardReply>(api.groupBoard, { page, type })
export const medal = (id: Id) => cm<{ info: GroupMedal }>(api.groupMedalInfo, { id })

export const remindOthers = () => cm(api.groupRemind, {}, post)
export const editGroup = (texts: { name: string; signature: string }) => cm(api.groupEdit, texts, post)

/** What the person would leave behind. */
export const beforeQuitting = () => cm<{ day: number; done_num: number }>(api.groupQuit)
export const quitGroup = () => cm(api.groupQuit, {}, post)
