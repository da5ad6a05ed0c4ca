import { reactive, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { isDone } from '@/request'
import { session } from '@/store/session'
import { formFor } from '@/ui/form/formFor'
import { usePagedList } from '@/ui/usePagedList'
import { once } from '@/utils/once'
import type { Subject } from '../talk'
import * as requests from './requests'
import type { FriendNote, FriendReply } from './types'

/** The id of a reply itself, wherever it was written. */
const idOf = ({ id, ids }: FriendReply) => ids ?? id

/**
 * What others noted on a question. A reply that arrives late changes the notes of its own question. With `asksOn` the
 * last page is not taken for the last: somebody may have written more by then.
 */
export function friendNotes(subject: Subject, asksOn = false) {
  /** As the service counted them. */
  const total = ref(0)
  const list = usePagedList(
    page => requests.friendNotes(subject, page),
    ({ lists, total: counted, total_page }, page) => {
      total.value = counted
      const notes = lists.map(note => reactive({ ...note, replies: note.replies ?? [] }))
      return { rows: notes, more: asksOn ? total_page > 1 : page < total_page }
    },
  )

  /** What the person is writing to the author of a note. */
  const draftTo = ({ id }: FriendNote) => formFor(`reply to note ${id}`, ['content'])

  return {
    total,
    list,
    draftTo,

    like: once(async (note: FriendNote) => {
      if (!isDone(await requests.likeNote(note.id))) return
      const isLiked = note.like_status > 0
      note.like_status = isLiked ? 0 : 1
      note.like_num += isLiked ? -1 : 1
    }),

    async remove(note: FriendNote): Promise<void> {
      if (!isDone(await requests.removeNote(note.id))) return
      list.rows.value = list.rows.value.filter(one => one !== note)
      toast('删除成功', 2000)
    },

    /** Sends it. Answers whether it has arrived. */
    async reply(note: FriendNote): Promise<boolean> {
      const form = draftTo(note)
      if (!form.filled.content) {
        toast('请输入评论')
        return false
      }
      const hasArrived = await form.send(async ({ content }) => {
        const reply = await requests.replyTo(note.id, content)
        if (!isDone(reply)) return false
        const { id: member_id = '', nickname = '' } = session.user ?? {}
        note.replies.unshift({ id: note.id, ids: reply.id, member_id, nickname, content })
        return true
      })
      if (hasArrived) toast('评论提交成功')
      return Boolean(hasArrived)
    },
  }
}

/** Takes the person's own reply away from under a note. */
export async function removeReply(replies: FriendReply[], reply: FriendReply): Promise<void> {
  if (!isDone(await requests.removeReply(idOf(reply)))) return
  const at = replies.indexOf(reply)
  if (at >= 0) replies.splice(at, 1)
  toast('删除成功', 2000)
}

export type FriendNotes = ReturnType<typeof friendNotes>
