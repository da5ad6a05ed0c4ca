import { computed, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { briefly, isDone } from '@/request'
import { changed } from '@/store/changes'
import { oneMore, sendOnce } from '@/store/sendOnce'
import { atWork } from '@/ui/atWork'
import { formFor, type Form } from '@/ui/form/formFor'
import { saying } from '@/ui/form/saying'
import { useLoaded } from '@/ui/useLoaded'
import * as requests from './requests'
import type { MyNoteItem, QuestionIds } from './types'

/** How long the popup takes to rise; then the heights of its notes can be measured. */
const settledAfterMs = 500

/** The person's notes on one question, and what they are writing there. */
export function notebook(ids: QuestionIds) {
  const loaded = useLoaded(() => {
    isSettled.value = false
    clearTimeout(settling)
    settling = window.setTimeout(() => (isSettled.value = true), settledAfterMs)
    return requests.notesOn(ids)
  })
  const notes = computed(() => loaded.data.value?.list ?? [])
  /** The notes can be measured and shown. */
  const isSettled = ref(false)
  let settling = 0

  const newNote = formFor(`note ${ids.exam_id}`, ['content'])
  const isCreating = ref(false)
  /** The listed note whose text is being changed. */
  const edited = ref<MyNoteItem>()
  const change = computed(
    () => edited.value && formFor(`note ${ids.exam_id} ${edited.value.id}`, ['content']),
  )

  /** The form for a first note isn't there before it is known that there is none. */
  const load = () => (notes.value.length ? loaded.load() : loaded.restart())

  /** Without notes there is nothing to do but write one. */
  const view = computed(() => {
    if (edited.value) return 'edit'
    if (isCreating.value) return 'new'
    if (notes.value.length) return 'list'
    return loaded.data.value || loaded.state.value === 'empty' ? 'new' : 'unknown'
  })

  /** Sends a text, unless it is blank. Answers whether it has arrived. */
  async function send(
    { filled, send }: Form<'content'>,
    request: (text: string) => Promise<unknown>,
  ): Promise<boolean | undefined> {
    filled.content = filled.content.trim()
    if (filled.content) return send(async ({ content }) => isDone(await request(content)))
    toast('请输入笔记内容')
  }

  return {
    ids,
    loaded,
    notes,
    total: computed(() => loaded.data.value?.total),
    newNote,
    isCreating,
    change,
    view,
    isSettled,
    load,

    async add(): Promise<void> {
      const once = (text: string) =>
        sendOnce(
          `note ${ids.exam_id} ${text}`,
          oneMore(() => requests.notesOn(ids, briefly), saying(text)),
          () => requests.addNote(ids, text),
        )
      if (!(await send(newNote, once))) return
      // It may be the question's first note: then the book of noted questions has one more.
      changed('questions')
      isCreating.value = false
      await load()
    },

    edit(note: MyNoteItem): void {
      edited.value = note
      change.value!.filled.content ||= note.content
    },

    leaveEdited(): void {
      change.value?.discard()
      edited.value = undefined
    },

    async saveEdited(): Promise<void> {
      const note = edited.value!
      if (!(await send(change.value!, text => requests.changeNote(note.id, text)))) return
      if (edited.value === note) edited.value = undefined
      await load()
    },

    remove: atWork(async ({ id }: MyNoteItem) => {
      const reply = await requests.removeNote(id)
      changed('questions')
      await load()
      // A failure is told only if the note is still there: the reply may be lost, or the note have been deleted before.
      if (notes.value.some(note => note.id === id)) isDone(reply)
    }),
  }
}

export type Notebook = ReturnType<typeof notebook>
