import { api, cm, post } from '@/request'
import type { Subject } from '../talk'
import type { Id } from '../types'
import type { FriendNotesReply } from './types'

export const friendNotes = (subject: Subject, page: number) =>
  cm<FriendNotesReply>(api.talkComment, { ...subject, page })
export const addNote = (subject: Subject, content: string) =>
  post(api.talkCommentAction, { ...subject, content })
export const removeNote = (id: Id) => post(api.talkCommentDel, { id })
export const likeNote = (id: Id, type?: number) => post(api.talkLikeAction, { id, type })

/** Gives the id of the new reply. */
export const replyTo = (id: Id, content: string, type?: number) =>
  post<{ id: Id }>(api.talkReplyAction, { id, content, type })
export const removeReply = (id: Id) => post(api.talkReplyDel, { id })
