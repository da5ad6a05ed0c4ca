import { computed, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { storage } from '@/phone/storage'
import { failed, isDone } from '@/request'
import { draft } from '@/store/drafts'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import * as requests from './requests'
import type { MyNoteItem, Subject } from './types'

/** By then the popup has risen, and its notes stand as they will. */
const settled = 500

/** The person's notes on one question, and what they are writing there. */
export function notebook(subject: Subject) {
  const notes = ref<MyNoteItem[]>([])
  const total = ref(0)
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  /** The notes can be measured and shown. */
  const isSettled = ref(false)
  let settling = 0

  /** A new note. */
  const content = draft(`note ${subject.exam_id}`)
  const isCreating = ref(false)
  /** The listed note whose text is being changed. */
  const edited = ref<MyNoteItem>()
  /** A change that has not arrived yet. */
  const unsent = (note: MyNoteItem) => draft(`note ${subject.exam_id} ${note.id}`)

  const newest = latest(requests.notesOn)
  async function load(): Promise<void> {
    isSettled.value = false
    clearTimeout(settling)
    settling = window.setTimeout(() => (isSettled.value = true), settled)
    state.value = 'loading'
    const reply = await newest(subject)
    state.value = failed(reply) ? 'failed' : 'loaded'
    if (failed(reply)) return
    notes.value = reply.list
    total.value = reply.total
  }

  /** Without notes there is nothing to do but write one. */
  const view = computed(() => {
    if (edited.value) return 'edit'
    if (isCreating.value) return 'new'
    if (notes.value.length) return 'list'
    return state.value === 'loaded' ? 'new' : state.value
  })

  /** Sends a text, unless it is blank. Answers whether it has arrived. */
  async function send(text: string, request: (text: string) => Promise<unknown>): Promise<boolean> {
    if (text) return isDone(await request(text))
    toast('请输入笔记内容')
    return false
  }

  return {
    subject,
    notes,
    total,
    content,
    isCreating,
    edited,
    view,
    isSettled,
    load,

    add: once(async () => {
      content.value = content.value.trim()
      if (!(await send(content.value, text => requests.addNote(subject, text)))) return
      // The question may be new to the noted book, whose card is out of date now.
      storage.set('isCommit', true)
      isCreating.value = false
      content.value = ''
      await load()
    }),

    edit(note: MyNoteItem): void {
      edited.value = note
      note.content = unsent(note).value || note.content
    },

    leaveEdited(): void {
      unsent(edited.value!).value = ''
      edited.value = undefined
    },

    change: once(async () => {
      const note = edited.value!
      note.content = note.content.trim()
      unsent(note).value = note.content
      if (!(await send(note.content, text => requests.changeNote(note.id, text)))) return
      unsent(note).value = ''
      edited.value = undefined
      await load()
    }),

    async remove({ id }: MyNoteItem): Promise<void> {
      if (!isDone(await requests.removeNote(id))) return
      storage.set('isCommit', true)
      await load()
    },
  }
}

export type Notebook = ReturnType<typeof notebook>
