import { computed, shallowRef, watch } from 'vue'
import { sharedNotes, type FriendNote } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { briefly, isDone, type RequestOptions } from '@/request'
import { oneMore, sendOnce } from '@/store/sendOnce'
import { closeOnBack } from '@/ui/closeOnBack'
import { formFor } from '@/ui/form/formFor'
import { ownRow } from '@/ui/form/saying'
import * as requests from '../requests'
import type { Lesson } from './useLesson'

/** What people noted on the lesson, and what the person is writing: a note, or an answer to one. */
export function useNotes(played: Lesson['played']) {
  // A film that only gets a new address keeps its notes.
  const lessonId = computed(() => played.value?.lesson.id)
  const videoId = computed(() => played.value?.video.id)
  const notes = computed(() => {
    const [lesson, video] = [lessonId.value, videoId.value]
    if (lesson === undefined || video === undefined) return undefined
    const load = (page: number, options?: RequestOptions) => requests.notes(lesson, video, page, options)
    return { lesson, load, ...sharedNotes({ load, type: 2, thanks: '提交成功' }) }
  })
  const answered = shallowRef<FriendNote>()
  const stopAnswering = () => void (answered.value = undefined)
  watch(notes, stopAnswering)
  closeOnBack(() => answered.value !== undefined, stopAnswering)

  const form = computed(() => {
    if (answered.value) return notes.value?.draftTo(answered.value)
    return notes.value && formFor(`note on lesson ${notes.value.lesson}`, ['content'])
  })

  return {
    notes,
    answered,
    stopAnswering,
    form,

    answer(note: FriendNote): void {
      answered.value = note
    },

    /** Sends what is written. Answers whether there is a new note. */
    async send(): Promise<boolean> {
      const [from, note] = [notes.value!, answered.value]
      if (note) {
        if ((await from.reply(note)) && answered.value === note) stopAnswering()
        return false
      }
      const deliver = async ({ content }: { content: string }) => {
        const look = oneMore(
          () => from.load(1, briefly),
          ({ lists }) => ownRow(lists, content),
        )
        const name = `note on lesson ${from.lesson} ${content}`
        return isDone(await sendOnce(name, look, () => requests.addNote(from.lesson, content.trim())))
      }
      if (!(await form.value!.send(deliver))) return false
      toast('发送成功')
      return from === notes.value
    },
  }
}

export type Notes = ReturnType<typeof useNotes>
