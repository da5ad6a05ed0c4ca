import { api, cm } from '@/request'
import type { Id } from '../types'
import type {
  CommentItem,
  CommentsReply,
  Created,
  ErrorReport,
  Message,
  NotesReply,
  RepliesReply,
  Subject,
  Tabs,
} from './types'

const post = { type: 'post' }
/** Shows for so many ms what the service says, good or bad. */
const postAndTell = (ms: number) => ({ ...post, showToast: ms, showToastSuccess: ms })

/** Comments name the question they belong to, replies don't. */
export const isComment = ({ object_id }: CommentItem) => object_id !== undefined
const kindOf = (item: CommentItem) => (isComment(item) ? 1 : 4)

export const comments = (subject: Subject, tabs: Tabs, page: number) =>
  cm<CommentsReply>(api.thirdExamCommentIndex, { ...subject, page, limit: 20, ...tabs })

/** The replies to a comment that follow the last one it has. */
export const repliesTo = ({ id, childrenShow }: CommentItem) =>
  cm<RepliesReply>(
    api.thirdExamCommentReply_list,
    { comment_id: id, last_reply_id: childrenShow?.at(-1)?.id ?? '' },
    { showToast: 2000 },
  )

export const sendComment = (subject: Subject, message: Message) =>
  cm<Created>(api.thirdExamCommentComment_action, { ...subject, ...message }, postAndTell(2000))

export const sendReply = (to: CommentItem, message: Message) =>
  cm<Created>(
    api.thirdExamCommentReply_action,
    { id: to.id, type: kindOf(to), ...message },
    { ...post, showToast: 2000 },
  )

export function like(item: CommentItem) {
  const path = isComment(item) ? api.examCommentLike_action : api.examCommentReply_like_action
  return cm(path, { id: item.id }, post)
}

export function remove(item: CommentItem) {
  const path = isComment(item) ? api.thirdExamCommentComment_del : api.thirdExamCommentReply_del
  return cm(path, { id: item.id }, postAndTell(2000))
}

/** `imgs` are the addresses of pictures, joined by ",". */
export const reportComment = (item: CommentItem, content: string, imgs: string) =>
  cm(api.examCommentReport_action, { id: item.id, type: kindOf(item), content, imgs }, postAndTell(1500))

export const reportError = ({ course_id, exam_id }: Subject, report: ErrorReport) =>
  cm(api.talkErrorCorrection, { course_id, exam_id, ...report }, { type: 'post', showToastSuccess: 1500 })

export const notesOn = (subject: Subject) =>
  cm<NotesReply>(api.examNoteIndex, { ...subject, page: 1, limit: 100 }, { showToast: 1500 })
export const addNote = (subject: Subject, content: string) =>
  cm(api.examNoteSub_note, { ...subject, content }, { ...post, showToastSuccess: 1500 })
export const changeNote = (id: Id, content: string) =>
  cm(api.examNoteEdit_note, { id, content }, { ...post, showToastSuccess: 1500 })
export const removeNote = (id: Id) => cm(api.examNoteDel_note, { id }, postAndTell(1500))
