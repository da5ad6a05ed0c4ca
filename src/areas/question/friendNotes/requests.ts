import { api, cm } from '@/request'
import type { Subject } from '../talk'
import type { Id } from '../types'
import type { FriendNotesReply } from './types'

const post = { type: 'post' }

export const friendNotes = (subject: Subject, page: number) =>
  cm<FriendNotesReply>(api.talkComment, { ...subject, page })
export const addNote = (subject: Subject, content: string) =>
  cm(api.talkCommentAction, { ...subject, content }, post)
export const removeNote = (id: Id) => cm(api.talkCommentDel, { id }, post)
export const likeNote = (id: Id, type?: number) => cm(api.talkLikeAction, { id, type }, post)

/** Gives the id of the new reply. */
export const replyTo = (id: Id, content: string, type?: number) =>
  cm<{ id: Id }>(api.talkReplyAction, { id, content, type }, post)
export const removeReply = (id: Id) => cm(api.talkReplyDel, { id }, post)
