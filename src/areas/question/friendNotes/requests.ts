import { api, cm, post, type RequestOptions } from '@/request'
import type { QuestionIds } from '../talk'
import type { FriendNotesReply } from './types'

export const friendNotes = (ids: QuestionIds, page: number, options?: RequestOptions) =>
  cm<FriendNotesReply>(api.talkComment, { ...ids, page }, options)
export const addNote = (ids: QuestionIds, content: string) => post(api.talkCommentAction, { ...ids, content })
export const removeNote = (id: number) => post(api.talkCommentDel, { id })
export const likeNote = (id: number, type?: number) => post(api.talkLikeAction, { id, type })

/** Gives the id of the new reply. */
export const replyTo = (id: number, content: string, type?: number) =>
  post<{ id: number } | null>(api.talkReplyAction, { id, content, type })
export const removeReply = (id: number) => post(api.talkReplyDel, { id })
