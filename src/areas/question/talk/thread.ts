import { reactive, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { briefly, failed, isDone, type Reply } from '@/request'
import { oneMore, sendOnce } from '@/store/sendOnce'
import { session } from '@/store/session'
import { atWork, showWork } from '@/ui/atWork'
import { formFor } from '@/ui/form/formFor'
import { isOwn, ownRow } from '@/ui/form/saying'
import { byId, usePagedList, type EditableList } from '@/ui/usePagedList'
import { findRow } from '../findRow'
import { isGone } from '../isGone'
import { isLiked, setLiked, showLiked } from './liking'
import * as requests from './requests'
import type { CommentItem, Created, Message, QuestionIds, Tabs } from './types'

/** What somebody acts on: a comment, or a reply that stands under it. */
export interface CommentTarget {
  comment: CommentItem
  reply?: CommentItem
}

const nameOf = ({ comment, reply }: CommentTarget) => `${comment.id}${reply ? `/${reply.id}` : ''}`
/** The person's own comments, the newest first. */
const own: Tabs = { type: 1, sort: 2 }

const without = (list: readonly CommentItem[], gone: CommentItem) => list.filter(({ id }) => id !== gone.id)

/** Those of `items` that `list` doesn't have yet: what was written meanwhile moves the others to the next page. */
const added = (list: readonly CommentItem[], items: CommentItem[]) =>
  items.filter(({ id }) => !list.some(known => known.id === id))

const prepare = (item: CommentItem): CommentItem => reactive({ ...item, children: false, childrenShow: [] })

/**
 * The service may tell more of what it has just taken in than may be shown, such as the name of an anonymous author.
 */
async function onlyId(sending: Promise<Reply<Created | null>>): Promise<Reply<Created | null>> {
  const reply = await sending
  if (failed(reply)) return reply
  return reply?.id ? { id: reply.id } : null
}

/** The comment or reply that the person has written, with all that is known of it. */
function written(told: Created & Partial<CommentItem>, { content, anonymous }: Message): CommentItem {
  const { id: member_id = 0, nickname = '', avatar = '' } = session.user ?? {}
  const author = anonymous ? { nickname: '匿名用户', avatar: '' } : { nickname, avatar }
  return prepare({ member_id, ...author, content, create_time: Date.now() / 1000, like_num: 0, ...told })
}

/**
 * The comments on one question. Whatever is in view by the time a reply arrives, it changes this question's comments
 * and no other's.
 */
export function commentThread(ids: QuestionIds) {
  const tabs = reactive<Tabs>({ type: 0, sort: 1 })
  /** How many comments there are, with what the person has written or deleted since. Unknown until the list is loaded. */
  const total = ref<number>()
  const count = (more: 1 | -1) => total.value !== undefined && (total.value += more)

  /** What the person has written since the list was opened: it stands first. */
  let ownNew: readonly CommentItem[] = []
  const list: EditableList<CommentItem> = usePagedList(
    page => requests.comments(ids, tabs, page),
    (reply, page) => {
      total.value = reply.total
      // A comment that is there stays as it is, with its replies open.
      const find = ({ id }: CommentItem) => list.rows.value.find(known => known.id === id)
      const rows = reply.list.map(item => find(item) ?? prepare(item))
      return { rows: page === 1 ? [...ownNew, ...rows] : rows, more: reply.more }
    },
    byId,
  )

  async function loadReplies(comment: CommentItem): Promise<void> {
    const { moreReplies } = comment
    comment.moreReplies = undefined // until it is known, the list shows that replies are coming
    const reply = await requests.repliesTo(comment)
    if (isDone(reply)) {
      const fresh = added(comment.childrenShow!, reply.list)
      comment.childrenShow!.push(...fresh)
      comment.moreReplies = reply.more > 0 && fresh.length > 0
    } else comment.moreReplies = moreReplies
    // After a failure they are closed again, so that the next tap tries once more.
    if (!comment.childrenShow!.length) comment.children = false
  }

  async function openReplies(comment: CommentItem): Promise<void> {
    comment.children = true
    if (!comment.childrenShow!.length) await loadReplies(comment)
  }

  async function comment(message: Message): Promise<boolean> {
    const look = oneMore(
      () => requests.comments(ids, own, 1, briefly),
      ({ list }) => ownRow(list, message.content),
    )
    const name = `comment ${ids.exam_id} ${message.content}`
    const reply = await sendOnce(name, look, () => onlyId(requests.sendComment(ids, message)))
    if (!isDone(reply)) return false
    const told = reply ?? (await look.find()) // the service may not tell its id
    if (failed(told) || !told) {
      void list.renew()
      return true
    }
    const row = written({ ...told, object_id: ids.exam_id }, message)
    const others = without(list.rows.value, row)
    if (others.length === list.rows.value.length) count(1)
    list.rows.value = [row, ...others]
    ownNew = [row, ...without(ownNew, row)]
    return true
  }

  async function answer(target: CommentTarget, message: Message): Promise<boolean> {
    const { comment, reply: to = comment } = target
    // A reply that names nobody answers the comment itself.
    const isForThem = (one: CommentItem) => (one.evaluated_nickname || comment.nickname) === to.nickname
    const look = oneMore(
      () => requests.repliesTo({ ...comment, childrenShow: [] }, briefly),
      // The person may have written the same to somebody else, and all who are anonymous have one name.
      ({ list }) => ownRow(added(comment.childrenShow!, list).filter(isForThem), message.content),
    )
    const name = `answer to comment ${nameOf(target)} ${message.content}`
    const reply = await sendOnce(name, look, () => onlyId(requests.sendReply(to, message)))
    if (!isDone(reply)) return false
    comment.reply_num = (comment.reply_num ?? 0) + 1
    if (!reply) comment.childrenShow = []
    if (reply && comment.children && comment.childrenShow!.length) {
      const row = written({ evaluated_nickname: to.nickname, ...reply }, message)
      comment.childrenShow = [row, ...without(comment.childrenShow!, row)]
    } else void openReplies(comment)
    return true
  }

  /** A comment or reply as the service has it now: `null` when it is gone. */
  async function now({ comment, reply }: CommentTarget): Promise<Reply<CommentItem | null>> {
    if (!reply)
      return findRow(
        comment.id,
        page => requests.comments(ids, isOwn(comment) ? own : tabs, page),
        ({ list, more }) => ({ rows: list, more }),
      )
    const before = comment.childrenShow!.slice(0, comment.childrenShow!.indexOf(reply))
    const next = await requests.repliesTo({ ...comment, childrenShow: before })
    return failed(next) ? next : (next.list.find(({ id }) => id === reply.id) ?? null)
  }

  return {
    ids,
    tabs,
    total,
    list,
    loadReplies,
    openReplies,

    show(chosen: Partial<Tabs>): void {
      Object.assign(tabs, chosen)
      ownNew = []
      void list.restart()
    },

    /** The person has moved on from another question: its tabs stay chosen, unless this one has comments already. */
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
    form: (to?: CommentTarget) =>
      formFor(`comment ${ids.exam_id}${to ? ` ${nameOf(to)}` : ''}`, ['content', 'anonymous']),

    /** Sends what the person wrote. Answers whether it has arrived. */
    send(to?: CommentTarget): Promise<boolean | undefined> {
      return this.form(to).send(({ content, anonymous }) => {
        const message = { content: content.trim(), anonymous: Number(anonymous) }
        return to ? answer(to, message) : comment(message)
      })
    },

    async like(target: CommentTarget): Promise<void> {
      const item = target.reply ?? target.comment
      const wanted = !isLiked(item)
      // Replies show the like at once, and take it back after a failure. Comments wait for the service.
      if (target.reply) showLiked(item, wanted)
      const name = `comment ${nameOf(target)}`
      const liking = setLiked(
        name,
        wanted,
        () => now(target),
        () => requests.like(item),
      )
      const reply = await (target.reply ? liking : showWork(liking))
      if (!isDone(reply)) showLiked(item, !wanted)
      else if (!target.reply) showLiked(item, wanted)
    },

    remove: atWork(async (target: CommentTarget) => {
      const { comment, reply } = target
      const done = await requests.remove(reply ?? comment)
      if (!(await isGone(done, async () => (await now(target)) !== null))) return
      if (reply) {
        comment.childrenShow = without(comment.childrenShow!, reply)
        comment.reply_num!--
      } else {
        ownNew = without(ownNew, comment)
        count(-1)
        void list.remove(({ id }) => id === comment.id)
      }
    }),
  }
}

export type Thread = ReturnType<typeof commentThread>
