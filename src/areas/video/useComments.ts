import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/overlays'
import type { AskComments, BulletComment, NewComment } from './types'
import type { FilmEngine } from './useFilm'

/** The comments are loaded for a part of the film of this length at a time. */
const partMs = 300_000
const retryAfterMs = 10_000
const lanes = 4
const mostCharacters = 20

/** How long a comment takes to come in whole, so that the next one can follow it in its lane. */
const arrivalMs = ({ text }: BulletComment) => (7000 * text.length) / (text.length + 20)

interface Flying extends BulletComment {
  id: number
  lane: number
}

/** What is known of one film. */
const nothingYet = () => ({
  comments: [] as BulletComment[],
  /** Until when each part of the film isn't asked for again, by its number. */
  asked: new Map<number, number>(),
})

/** What stands in the field. It is sent once, unless it was lost. */
interface Written {
  text: string
  isSent?: boolean
  /** Its moment in the film, once it was said. Sent once more, it keeps it: by that it is known if the others have it already. */
  stime?: number
}

/** The comments that people wrote at moments of a film: they fly over it when it comes there. */
export function useComments(
  { film, position }: FilmEngine,
  shown: Readonly<Ref<boolean>>,
  askFor: AskComments,
) {
  const flying = shallowRef<readonly Flying[]>([])
  let known = nothingYet()
  let written: Written = { text: '' }
  let before = 0
  let made = 0
  /** Until when each lane is taken. */
  const taken = Array<number>(lanes).fill(0)

  function forget(): void {
    known = nothingYet()
    flying.value = []
    written = { text: '' }
  }
  watch(() => film.value?.lesson, forget)
  watch(shown, () => (flying.value = []))
  onScopeDispose(forget)

  async function ask(lesson: string | number, number: number): Promise<void> {
    const { comments, asked } = known
    asked.set(number, Infinity)
    const list = await askFor(lesson, number * partMs, (number + 1) * partMs - 1)
    if (list)
      comments.push(...list) // by now another film may have its own
    else asked.set(number, Date.now() + retryAfterMs)
  }

  /** In the lane that is free first. More at once than there are lanes nobody could read. */
  function fly(comment: BulletComment, anyway = false): void {
    const now = Date.now()
    const lane = taken.indexOf(Math.min(...taken))
    if (taken[lane]! > now && !anyway) return
    taken[lane] = now + arrivalMs(comment)
    flying.value = [...flying.value, { ...comment, id: ++made, lane }]
  }

  return {
    flying,

    /** The film has come to this moment: what was said since the one before flies. */
    follow(seconds: number): void {
      const lesson = film.value?.lesson
      const now = seconds * 1000
      const goneOn = now > before && now - before < 3000
      const from = goneOn ? before : now - 500
      before = now
      if (!shown.value || !lesson) return
      const number = Math.floor(now / partMs)
      if ((known.asked.get(number) ?? 0) <= Date.now()) void ask(lesson, number)
      for (const comment of known.comments) if (comment.stime > from && comment.stime <= now) fly(comment)
    },

    landed: (id: number) => (flying.value = flying.value.filter(comment => comment.id !== id)),

    /** What is too long is not taken: the text before it stays the one to send. */
    type(text: string): void {
      if (text.trim().length > mostCharacters) toast('弹幕长度不能超过20个字符')
      else written = { text: text.trim() }
    },

    /** Gives what is to be sent, once, and shows it as said at this moment. */
    say(): NewComment | undefined {
      const { text, isSent, stime = Math.trunc(position.value * 1000) } = written
      if (!text || isSent) return void toast('请输入要发送的弹幕内容')
      written = { text, stime, isSent: true }
      known.comments.push({ stime, text })
      before = Math.max(before, stime)
      fly({ stime, text }, true)
      return { stime, content: text }
    },

    /** The others have not got what was said: it flies no further, and can be sent once more. */
    lost(): void {
      written.isSent = false
      const isIt = ({ stime, text }: BulletComment) => stime === written.stime && text === written.text
      known.comments.splice(known.comments.findLastIndex(isIt), 1)
      flying.value = flying.value.filter(comment => !isIt(comment))
    },
  }
}

export type CommentsOfFilm = ReturnType<typeof useComments>
