import { reactive, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { isDone } from '@/request'
import { session } from '@/store/session'
import { formFor } from '@/ui/form/formFor'
import { usePagedList, type PagedList } from '@/ui/usePagedList'
import { sameId } from '@/utils/sameId'
import type { Id } from '../types'
import * as requests from './requests'
import type { CommentItem, Message, Subject, Tabs } from './types'

/** What somebody acts on: a comment, or a reply that stands under it. */
export interface Target {
  comment: CommentItem
  reply?: CommentItem
}

const nameOf = ({ comment, reply }: Target) => ` ${comment.id}${reply ? `/${reply.id}` : ''}`

const without = (list: readonly CommentItem[], gone: CommentItem) =>
  list.filter(({ id }) => !sameId(id, gone.id))

/** Those of `items` that `list` doesn't have yet: what was written meanwhile moves the others to the next page. */
const added = (list: readonly CommentItem[], items: CommentItem[]) =>
  items.filter(({ id }) => !list.some(known => sameId(known.id, id)))

const prepare = (item: CommentItem): CommentItem => reactive({ ...item, children: false, childrenShow: [] })

/** The comment or reply that the person has just written. */
function written(id: Id, { content, anonymous }: Message, more: Partial<CommentItem>): CommentItem {
  const { id: member_id = '', nickname = '', avatar = '' } = session.user ?? {}
  const author = anonymous ? { nickname: '匿名用户', avatar: '' } : { nickname, avatar }
  return prepare({ id, member_id, ...author, content, create_time: Date.now() / 1000, like_num: 0, ...more })
}

/**
 * The comments on one question. Whatever is in view by the time a reply arrives, it changes this question's comments
 * and no other's.
 */
export function commentThread(subject: Subject) {
  const tabs = reactive<Tabs>({ type: 0, sort: 1 })
  /** The number of comments, as the service and the person's own doings have it; not known before the list has come. */
  const total = ref<number>()
  const count = (more: 1 | -1) => total.value !== undefined && (total.value += more)

  const list: PagedList<CommentItem> = usePagedList(
    page => requests.comments(subject, tabs, page),
    (reply, page) => {
      total.value = reply.total
      // The person may have written something before the first page came.
      const before = page === 1 ? list.rows.value : []
      return { rows: [...before, ...added(list.rows.value, reply.list).map(prepare)], more: reply.more }
    },
  )

  async function loadReplies(comment: CommentItem): Promise<void> {
    const reply = await requests.repliesTo(comment)
    if (isDone(reply)) {
      comment.childrenShow!.push(...added(comment.childrenShow!, reply.list))
      comment.moreReplies = reply.more > 0
    }
    // What could not be loaded is asked for by opening it again.
    if (!comment.childrenShow!.length) comment.children = false
  }

  async function openReplies(comment: CommentItem): Promise<void> {
    comment.children = true
    if (!comment.childrenShow!.length) await loadReplies(comment)
  }

  async function comment(message: Message): Promise<boolean> {
    const reply = await requests.sendComment(subject, message)
    if (!isDone(reply)) return false
    list.rows.value = [written(reply.id, message, { object_id: subject.exam_id }), ...list.rows.value]
    count(1)
    return true
  }

  async function answer({ comment, reply: to = comment }: Target, message: Message): Promise<boolean> {
    const reply = await requests.sendReply(to, message)
    if (!isDone(reply)) return false
    comment.reply_num = (comment.reply_num ?? 0) + 1
    if (comment.children && comment.childrenShow!.length)
      comment.childrenShow!.unshift(written(reply.id, message, { evaluated_nickname: to.nickname }))
    else void openReplies(comment)
    return true
  }

  return {
    subject,
    tabs,
    total,
    list,
    loadReplies,
    openReplies,

    show(chosen: Partial<Tabs>): void {
      Object.assign(tabs, chosen)
      void list.restart()
    },

    /** The question takes the place of another one, whose tabs it keeps unless it has been talked about already. */
    follow(before: Tabs): void {
      if (list.state.value === 'ready' && !list.rows.value.length) Object.assign(tabs, before)
    },

    /** The person has read to the end of what is shown. */
    readOn(): void {
      const { rows, state } = list
      if (state.value === 'loading') return
      if (!rows.value.length) void list.refresh()
      else if (state.value === 'ended') toast('没有更多了～')
      else void list.more()
    },

    /** What the person is writing: a comment, or an answer to `to`. */
    form: (to?: Target) => formFor(`comment ${subject.exam_id}${to ? nameOf(to) : ''}`, ['content']),

    /** Sends what the person wrote. Answers whether it has arrived. */
    send(anonymous: Message['anonymous'], to?: Target): Promise<boolean | undefined> {
      return this.form(to).send(({ content }) => {
        const message = { content: content.trim(), anonymous }
        return to ? answer(to, message) : comment(message)
      })
    },

    async like({ comment, reply }: Target): Promise<void> {
      const item = reply ?? comment
      const flip = () => {
        item.like_status = item.like_status ? 0 : 1
        item.like_num += item.like_status ? 1 : -1
      }
      // A reply answers the tap at once, and goes back on a failure; a comment waits for the service.
      if (reply) flip()
      const isLiked = isDone(await requests.like(item))
      if (isLiked !== Boolean(reply)) flip()
    },

    async remove({ comment, reply }: Target): Promise<void> {
      if (!isDone(await requests.remove(reply ?? comment))) return
      if (reply) {
        comment.childrenShow = without(comment.childrenShow!, reply)
        comment.reply_num!--
      } else {
        list.rows.value = without(list.rows.value, comment)
        count(-1)
      }
    },
  }
}

export type Thread = ReturnType<typeof commentThread>
