import { everybody, type ImContent } from '@/phone/outside/messaging'
import { draft } from '@/store/drafts'

/** A member whom a text mentions by "@" and the name. */
export interface Mentioned {
  id: string
  name: string
}

export const all: Mentioned = { id: everybody, name: '全体成员' }

/** The unsent text of a conversation and the members it mentions. It is kept when the chat is left. */
export function useWriting(conversationID: string) {
  const text = draft(`chat ${conversationID}`)
  const mentioned = draft<readonly Mentioned[]>(`mentioned ${conversationID}`, undefined, [])

  function write(next: string): void {
    text.value = next
    const still = mentioned.value.filter(({ name }) => next.includes(`@${name}`))
    if (still.length < mentioned.value.length) mentioned.value = still
  }

  return {
    text,
    write,

    /** Adds people at the end of the text, or at `at`, the place behind a typed "@". */
    mention(people: readonly Mentioned[], at?: number): void {
      if (!people.length) return
      const names = people.map(({ name }) => `@${name} `).join('')
      const [before, after] = at ? [text.value.slice(0, at - 1), text.value.slice(at)] : [text.value, '']
      write(before + names + after)
      mentioned.value = [...mentioned.value, ...people.map(({ id, name }) => ({ id, name }))]
    },

    /** Takes the text out as a message. It mentions those whose whole name is still in it. */
    take(): ImContent<'TIMTextElem'> {
      const names: readonly string[] = text.value.match(/@\S+/g) ?? []
      const ids = mentioned.value.filter(({ name }) => names.includes(`@${name}`)).map(({ id }) => id)
      const payload = { text: text.value, ...(ids.length && { atUserList: [...new Set(ids)] }) }
      write('')
      return { type: 'TIMTextElem', payload }
    },
  }
}
