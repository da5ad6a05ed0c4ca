import type { NotesReply } from '@/areas/question/talk/types'
import { timeFormat } from '@/utils/dates'
import { Done, get, paged, post, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { requiredLesson } from '../lessons/study'
import { recordOf } from './records'
import { requiredExam, requiredText } from './talk/fields'
import {
  addLessonNote,
  addNote,
  lessonNotes,
  nextReplyId,
  ownNotes,
  readableNotes,
  removeNote,
  requiredNote,
  requiredOwnNote,
  requiredOwnReply,
} from './talk/notebook'
import type { Note } from './talk/sample'

get('third', 'examNote/index', (call): NotesReply => {
  const list = ownNotes(call, requiredExam(call)).map(({ id, content, time }) => ({
    id,
    content,
    create_time: timeFormat(time, 'yyyy-MM-dd hh:mm'),
  }))
  return { list: paged(call, list).rows, total: list.length }
})

post('third', 'examNote/sub_note', call => {
  addNote(call, requiredExam(call), requiredText(call, '请输入笔记内容'))
  return new Done('保存成功')
})

post('third', 'examNote/edit_note', call => {
  requiredOwnNote(call).content = requiredText(call, '请输入笔记内容')
  return new Done('修改成功')
})

post('third', 'examNote/del_note', call => {
  removeNote(call, requiredOwnNote(call))
  return new Done('删除成功')
})

/** A note as others read it on the older pages. */
function shown(call: Call, note: Note) {
  const { id, member_id, exam_id, nickname, avatar, unit_school = '', content, replies } = note
  return {
    id,
    object_id: exam_id,
    member_id,
    nickname,
    avatar: avatar || '/service/media/avatar-1.png',
    unit_school,
    content,
    like_num: note.likes + note.likedBy.size,
    like_status: note.likedBy.has(userOf(call).id) ? 1 : 0,
    reply_num: replies.length,
    replies,
  }
}

get('index', 'talk/heart', call => {
  const notes = lessonNotes(call, requiredLesson(call).id)
  const { rows, total_page } = paged(call, notes)
  const lists = rows.map(note => {
    const { member_id: _, object_id, reply_num: total_num, ...row } = shown(call, note)
    return { ...row, total_num }
  })
  return { lists, total_page }
})

post('index', 'talk/heart_action', call => {
  addLessonNote(call, requiredLesson(call).id, requiredText(call, '请输入心得'))
  return new Done('发送成功')
})

get('index', 'talk/comment', call => {
  const notes = readableNotes(call, requiredExam(call))
  const { rows, total_page } = paged(call, notes)
  return { lists: rows.map(note => shown(call, note)), total: notes.length, total_page }
})

post('index', 'talk/comment_action', call => {
  const { id } = addNote(call, requiredExam(call), requiredText(call, '请输入笔记内容'), true)
  return new Done('发送成功', { id })
})

post('index', 'talk/comment_del', call => {
  removeNote(call, requiredOwnNote(call))
  return new Done('删除成功')
})

post('index', 'talk/like_action', call => {
  const { likedBy } = requiredNote(call)
  const { id } = userOf(call)
  if (likedBy.delete(id)) return { type: 0 }
  likedBy.add(id)
  return { type: 1 }
})

post('index', 'talk/reply_action', call => {
  const { replies } = requiredNote(call)
  const { id: member_id, nickname = '' } = userOf(call)
  const id = nextReplyId(call)
  replies.unshift({ id, member_id, nickname, content: requiredText(call, '请输入评论') })
  return new Done('评论提交成功', { id })
})

post('index', 'talk/reply_del', call => {
  const { note, place } = requiredOwnReply(call)
  note.replies.splice(place, 1)
  return new Done('删除成功')
})

post('index', 'talk/collect_action', call => {
  const record = recordOf(call, requiredExam(call))
  record.collected = !record.collected
  return { type: record.collected ? 1 : 0 }
})
