import { reactive, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { isDone, type Reply } from '@/request'
import { session } from '@/store/session'
import { atWork, showWork } from '@/ui/atWork'
import { formFor } from '@/ui/form/formFor'
import { usePagedList } from '@/ui/usePagedList'
import type { Subject } from '../talk'
import * as requests from './requests'
import type { FriendNote, FriendNotesReply, FriendReply } from './types'

/** The id of a reply itself, wherever it was written. */
const idOf = ({ id, ids }: FriendReply) => ids ?? id

/** Where notes come from: from a question, or from what other areas have notes on. */
interface NotesSource {
  load(page: number): Promise<Reply<FriendNotesReply>>
  /** The last page is not taken for the last: somebody may have written more by then. */
  asksOn?: boolean
  /** 2: notes on lessons. */
  type?: 2
  /** What is said when an answer has arrived. */
  thanks?: string
}

/** What people noted on something. A reply that arrives late changes the notes that it belongs to. */
export function sharedNotes({ load, asksOn, type, thanks = '评论提交成功' }: NotesSource) {
  /** As the service counted them. */
  const total = ref(0)
  const list = usePagedList(load, ({ lists, total: counted, total_page }, page) => {
    total.value = counted ?? 0
    const notes = lists.map(({ total_num = 0, ...note }) => {
      const replies = note.replies ?? []
      return reactive({ ...note, replies, further: Math.max(0, total_num - replies.length) })
    })
    return { rows: notes, more: asksOn ? total_page > 1 : page < total_page }
  })

  /** What the person is writing to the author of a note. */
  const draftTo = ({ id }: FriendNote) =>
    formFor(`reply to note ${id}${type ? ' on a lesson' : ''}`, ['content'])

  return {
    total,
    list,
    draftTo,

    like: atWork(async (note: FriendNote) => {
      if (!isDone(await requests.likeNote(note.id, type))) return
      const isLiked = note.like_status > 0
      note.like_status = isLiked ? 0 : 1
      note.like_num += isLiked ? -1 : 1
    }),

    async remove(note: FriendNote): Promise<void> {
      if (!isDone(await showWork(requests.removeNote(note.id)))) return
      list.rows.value = list.rows.value.filter(one => one !== note)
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
        const reply = await requests.replyTo(note.id, content, type)
        if (!isDone(reply)) return false
        const { id: member_id = '', nickname = '' } = session.user ?? {}
        note.replies.unshift({ id: note.id, ids: reply.id, member_id, nickname, content })
        return true
      })
      if (hasArrived) toast(thanks)
      return Boolean(hasArrived)
    },
  }
}

/** The notes on a question. */
export const friendNotes = (subject: Subject, asksOn = false) =>
  sharedNotes({ load: page => requests.friendNotes(subject, page), asksOn })

/** Takes the person's own reply away from under a note. */
export async function removeReply(replies: FriendReply[], reply: FriendReply): Promise<void> {
  if (!isDone(await showWork(requests.removeReply(idOf(reply))))) return
  const at = replies.indexOf(reply)
  if (at >= 0) replies.splice(at, 1)
  toast('删除成功', 2000)
}

export type FriendNotes = ReturnType<typeof sharedNotes>
