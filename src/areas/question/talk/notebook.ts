import { computed, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { storage } from '@/phone/storage'
import { failed } from '@/request'
import { latest } from '@/utils/latest'
import { once } from '@/utils/once'
import * as requests from './requests'
import type { MyNoteItem, Subject } from './types'

/** The person's notes on one question, and what they are writing there. */
export function notebook(subject: Subject) {
  const notes = ref<MyNoteItem[]>([])
  const total = ref(0)
  const isLoaded = ref(false)

  /** A new note. */
  const content = ref('')
  const isCreating = ref(false)
  /** The listed note whose text is being changed. */
  const edited = ref<MyNoteItem>()

  const newest = latest(requests.notesOn)
  async function load(): Promise<void> {
    const reply = await newest(subject)
    isLoaded.value = true
    if (failed(reply)) return
    notes.value = reply.list
    total.value = reply.total
  }

  /** Without notes there is nothing to do but write one. */
  const view = computed(() => {
    if (edited.value) return 'edit'
    if (isCreating.value || (isLoaded.value && !notes.value.length)) return 'new'
    return isLoaded.value ? 'list' : 'loading'
  })

  /** Sends a text, unless it is blank. Answers whether it has arrived. */
  async function send(text: string, request: (text: string) => Promise<unknown>): Promise<boolean> {
    if (text) return requests.isDone(await request(text))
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

    change: once(async () => {
      const note = edited.value!
      note.content = note.content.trim()
      if (!(await send(note.content, text => requests.changeNote(note.id, text)))) return
      edited.value = undefined
      await load()
    }),

    async remove({ id }: MyNoteItem): Promise<void> {
      if (!requests.isDone(await requests.removeNote(id))) return
      storage.set('isCommit', true)
      await load()
    },
  }
}
