import { api, cm, post, telling, type RequestOptions } from '@/request'
import type {
  CommentItem,
  CommentsReply,
  Created,
  ErrorReport,
  Message,
  NotesReply,
  RepliesReply,
  QuestionIds,
  Tabs,
} from './types'

/** Comments name the question they belong to, replies don't. */
export const isComment = ({ object_id }: CommentItem) => Boolean(object_id)
const kindOf = (item: CommentItem) => (isComment(item) ? 1 : 4)

export const comments = (ids: QuestionIds, tabs: Tabs, page: number, options?: RequestOptions) =>
  cm<CommentsReply>(api.thirdExamCommentIndex, { ...ids, page, limit: 20, ...tabs }, options)

/** The replies to a comment that follow the last one it has. */
export const repliesTo = ({ id, childrenShow }: CommentItem, options: RequestOptions = { showToast: 2000 }) =>
  cm<RepliesReply>(
    api.thirdExamCommentReply_list,
    { comment_id: id, last_reply_id: childrenShow?.at(-1)?.id ?? '' },
    options,
  )

export const sendComment = (ids: QuestionIds, message: Message) =>
  post<Created | null>(api.thirdExamCommentComment_action, { ...ids, ...message }, telling(2000))

export const sendReply = (to: CommentItem, message: Message) =>
  post<Created | null>(
    api.thirdExamCommentReply_action,
    { id: to.id, type: kindOf(to), ...message },
    { showToast: 2000 },
  )

export function like(item: CommentItem) {
  const path = isComment(item) ? api.examCommentLike_action : api.examCommentReply_like_action
  return post(path, { id: item.id })
}

export function remove(item: CommentItem) {
  const path = isComment(item) ? api.thirdExamCommentComment_del : api.thirdExamCommentReply_del
  return post(path, { id: item.id }, telling(2000))
}

/** `imgs` are the addresses of pictures, joined by ",". */
export const reportComment = (item: CommentItem, content: string, imgs: string) =>
  post(api.examCommentReport_action, { id: item.id, type: kindOf(item), content, imgs }, telling(1500))

export const reportError = ({ course_id, exam_id }: QuestionIds, report: ErrorReport) =>
  post(api.talkErrorCorrection, { course_id, exam_id, ...report }, { showToastSuccess: 1500 })

export const notesOn = (ids: QuestionIds, options: RequestOptions = { showToast: 1500 }) =>
  cm<NotesReply>(api.examNoteIndex, { ...ids, page: 1, limit: 100 }, options)
export const addNote = (ids: QuestionIds, content: string) =>
  post(api.examNoteSub_note, { ...ids, content }, { showToastSuccess: 1500 })
export const changeNote = (id: number, content: string) =>
  post(api.examNoteEdit_note, { id, content }, { showToastSuccess: 1500 })
export const removeNote = (id: number) => post(api.examNoteDel_note, { id }, telling(1500))
