import { perWorld, Refuse, type Call } from '../../../core'
import { userOf } from '../../account/accounts'
import { recordOf } from '../records'
import { notes, type Note } from './sample'

/** All notes on questions and lessons. Those from the older pages can be read by everybody, others by their author. */
const written = perWorld(notes)

const newest = (a: Note, b: Note) => b.time - a.time || b.id - a.id

/** The notes on a question for which `fits` is true, the newest first. */
function notesOn(call: Call, exam_id: number, fits: (note: Note, reader: number) => boolean): Note[] {
  const reader = userOf(call).id
  return written(call.world)
    .filter(note => note.exam_id === exam_id && fits(note, reader))
    .sort(newest)
}

export const ownNotes = (call: Call, exam_id: number) =>
  notesOn(call, exam_id, ({ member_id }, reader) => member_id === reader)

export const readableNotes = (call: Call, exam_id: number) =>
  notesOn(call, exam_id, ({ member_id, isShared }, reader) => isShared || member_id === reader)

/** A question stands in the noted book as long as it has a note. */
function keepBook(call: Call, exam_id: number): void {
  recordOf(call, exam_id).noted = ownNotes(call, exam_id).length > 0
}

/** What people noted on a lesson, the newest first. */
export const lessonNotes = (call: Call, lesson: number) =>
  written(call.world)
    .filter(({ lesson_id }) => lesson_id === lesson)
    .sort(newest)

export function addNote(call: Call, exam_id: number, content: string, isShared = false): Note {
  const note = write(call, { exam_id, content, isShared })
  keepBook(call, exam_id)
  return note
}

export const addLessonNote = (call: Call, lesson_id: number, content: string) =>
  write(call, { exam_id: 0, lesson_id, content, isShared: true })

type Written = Pick<Note, 'exam_id' | 'lesson_id' | 'content' | 'isShared'>

function write(call: Call, given: Written): Note {
  const all = written(call.world)
  const { id: member_id, nickname = '', avatar = '' } = userOf(call)
  const note: Note = {
    id: Math.max(0, ...all.map(({ id }) => id)) + 1,
    member_id,
    nickname,
    avatar,
    ...given,
    time: Math.floor(Date.now() / 1000),
    likes: 0,
    likedBy: new Set(),
    replies: [],
  }
  all.push(note)
  return note
}

export function requiredNote(call: Call): Note {
  const id = Number(call.required('id'))
  const note = written(call.world).find(one => one.id === id)
  if (!note || (!note.isShared && note.member_id !== userOf(call).id)) throw new Refuse('该笔记已被删除')
  return note
}

/** A note that the caller may change. */
export function requiredOwnNote(call: Call): Note {
  const note = requiredNote(call)
  if (note.member_id !== userOf(call).id) throw new Refuse('只能修改自己的笔记')
  return note
}

export function removeNote(call: Call, note: Note): void {
  const all = written(call.world)
  all.splice(all.indexOf(note), 1)
  keepBook(call, note.exam_id)
}

/** Takes a question out of the noted book. */
export function removeNotes(call: Call, exam_id: number): void {
  for (const note of ownNotes(call, exam_id)) removeNote(call, note)
}

/** The note that a reply of the caller stands under, and the reply's place there. */
export function requiredOwnReply(call: Call): { note: Note; place: number } {
  const id = Number(call.required('id'))
  for (const note of written(call.world)) {
    const place = note.replies.findIndex(reply => reply.id === id && reply.member_id === userOf(call).id)
    if (place >= 0) return { note, place }
  }
  throw new Refuse('该回复已被删除')
}

export const nextReplyId = (call: Call) =>
  Math.max(9000, ...written(call.world).flatMap(({ replies }) => replies.map(({ id }) => id))) + 1
