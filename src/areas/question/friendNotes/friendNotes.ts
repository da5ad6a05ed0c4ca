import { reactive, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { briefly, failed, isDone, type Reply, type RequestOptions } from '@/request'
import { oneMore, sendOnce } from '@/store/sendOnce'
import { session } from '@/store/session'
import { atWork, showWork } from '@/ui/atWork'
import { formFor } from '@/ui/form/formFor'
import { ownRow } from '@/ui/form/saying'
import { byId, usePagedList } from '@/ui/usePagedList'
import { findRow } from '../findRow'
import { isGone } from '../isGone'
import type { QuestionIds } from '../talk'
import { isLiked, setLiked, showLiked } from '../talk/liking'
import * as requests from './requests'
import type { FriendNote, FriendNotesReply, FriendReply } from './types'

/** The reply's own id: replies that were written on this phone have it in `ids`. */
const replyIdOf = ({ id, ids }: FriendReply) => ids ?? id

/** Where notes come from: from a question, or from what other areas have notes on. */
interface NotesSource {
  load(page: number, options?: RequestOptions): Promise<Reply<FriendNotesReply>>
  /** Further pages are asked for even after the last one: somebody may have written more by then. */
  asksOn?: boolean
  /** 2: notes on lessons. */
  type?: 2
  /** What is said when an answer has arrived. */
  thanks?: string
}

/** What people noted on something. A reply that arrives late changes the notes that it belongs to. */
export function sharedNotes({ load, asksOn, type, thanks = '评论提交成功' }: NotesSource) {
  /** As the service counted them, without those that the person has deleted since. */
  const total = ref(0)
  const list = usePagedList(
    load,
    ({ lists, total: counted, total_page }, page) => {
      total.value = counted ?? 0
      const notes = lists.map(({ total_num = 0, ...note }) => {
        const replies = note.replies ?? []
        return reactive({ ...note, replies, further: Math.max(0, total_num - replies.length) })
      })
      return { rows: notes, more: asksOn ? total_page > 1 : page < total_page }
    },
    byId,
  )

  const nameOf = ({ id }: FriendNote) => `note ${id}${type ? ' on a lesson' : ''}`
  /** What the person is writing to the author of a note. */
  const draftTo = (note: FriendNote) => formFor(`reply to ${nameOf(note)}`, ['content'])

  /** A note as the service has it now: `null` when it is gone. */
  const now = ({ id }: FriendNote, options?: RequestOptions) =>
    findRow(
      id,
      page => load(page, options),
      ({ lists, total_page }, page) => ({ rows: lists, more: page < total_page }),
    )

  return {
    total,
    list,
    draftTo,

    like: atWork(async (note: FriendNote) => {
      const wanted = !isLiked(note)
      const toggle = () => requests.likeNote(note.id, type)
      if (isDone(await setLiked(nameOf(note), wanted, () => now(note), toggle))) showLiked(note, wanted)
    }),

    async remove(note: FriendNote): Promise<void> {
      const done = await showWork(requests.removeNote(note.id))
      if (!(await isGone(done, async () => (await now(note)) !== null))) return
      total.value--
      void list.remove(({ id }) => id === note.id)
      toast('删除成功', 2000)
    },

    /** Takes the person's own reply away from under a note. */
    async removeReply(note: FriendNote, reply: FriendReply): Promise<void> {
      const isIt = (one: FriendReply) => replyIdOf(one) === replyIdOf(reply)
      const done = await showWork(requests.removeReply(replyIdOf(reply)))
      const isStillThere = async () => {
        const found = await now(note)
        return failed(found) || Boolean(found?.replies?.some(isIt))
      }
      if (!(await isGone(done, isStillThere))) return
      note.replies = note.replies.filter(one => !isIt(one))
      toast('删除成功', 2000)
    },

    /** Sends it. Answers whether it has arrived. */
    async reply(note: FriendNote): Promise<boolean> {
      const form = draftTo(note)
      const content = form.filled.content.trim()
      if (!content) {
        toast('请输入评论')
        return false
      }
      const hasArrived = await form.send(async () => {
        const look = oneMore(
          () => now(note, briefly),
          found => ownRow(found?.replies, content),
        )
        const send = () => requests.replyTo(note.id, content, type)
        const reply = await sendOnce(`reply to ${nameOf(note)} ${content}`, look, send)
        if (!isDone(reply)) return false
        const { id: member_id = 0, nickname = '' } = session.user ?? {}
        if (!reply?.id) void list.renew()
        else if (!note.replies.some(known => replyIdOf(known) === reply.id))
          note.replies.unshift({ id: note.id, ids: reply.id, member_id, nickname, content })
        return true
      })
      if (hasArrived) toast(thanks)
      return Boolean(hasArrived)
    },
  }
}

/** The notes on a question. */
export const friendNotes = (ids: QuestionIds, asksOn = false) =>
  sharedNotes({ load: (...page) => requests.friendNotes(ids, ...page), asksOn })

export type FriendNotes = ReturnType<typeof sharedNotes>
