/** The question that is talked about, and where it stands. */
export interface QuestionIds {
  course_id?: number
  chapter_id?: number
  exam_id: number
}

/** A comment, or a reply to one. */
export interface CommentItem {
  id: number
  /** The question. Only comments have it, replies don't. */
  object_id?: number | null
  member_id: number
  nickname: string
  avatar: string
  user_name?: string
  content: string
  /** In seconds. */
  create_time: number
  like_num: number
  /** 1 when the person likes it. */
  like_status?: number
  reply_num?: number
  /** The name of the person who is answered. */
  evaluated_nickname?: string | null

  /** Its replies are shown. */
  children?: boolean
  /** The replies that were loaded. */
  childrenShow?: CommentItem[]
  moreReplies?: boolean
}

export interface Tabs {
  /** 0 everybody's comments, 1 the person's own. */
  type: number
  /** 1 the most liked first, 2 the newest. */
  sort: number
}

export interface Message {
  content: string
  /** 1 hides the author's name, 0 doesn't. */
  anonymous: number
}

export interface CommentsReply {
  list: CommentItem[]
  total: number
  /** 1 when there is a further page. */
  more: number
}

export interface RepliesReply {
  list: CommentItem[]
  more: number
}

/** What the service tells of a comment or reply it has taken in. */
export interface Created {
  id: number
}

/** A private note on a question. */
export interface MyNoteItem {
  id: number
  content: string
  /** As it is shown. */
  create_time: string
}

export interface NotesReply {
  list: MyNoteItem[]
  total: number
}

/** What somebody found wrong with a question. */
export interface ErrorReport {
  label: string
  content: string
  /** Address of a picture, or "". */
  images: string
}
