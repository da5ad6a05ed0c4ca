import { textOf, type ImMessage } from '@/phone/outside/messaging'
import { storedRecord } from '@/phone/storage'

/** A comment that was deleted. It may arrive once more, from a slower phone. */
export interface LiveDeleteEntry {
  /** Of the message. */
  id: string
  /** In ms. */
  expirationTime: number
}

const rememberedForMs = 20_000

/** Every live page keeps this list, and so does the live web site. */
export const deletions = storedRecord<LiveDeleteEntry[]>('live-delect-ids', () => [])

export function rememberDeletion(id: string): void {
  deletions.change(list => list.push({ id, expirationTime: Date.now() + rememberedForMs }))
}

export function deletedIds(): Set<string> {
  const isOver = ({ expirationTime }: LiveDeleteEntry) => expirationTime <= Date.now()
  if (deletions.value.some(isOver))
    deletions.change(list => list.splice(0, list.length, ...list.filter(entry => !isOver(entry))))
  return new Set(deletions.value.map(({ id }) => id))
}

/** Tells a group to delete a comment: a text of its own among the others, which nobody is shown. */
const sign = 'kvpo???'

export const markerFor = ({ ID }: ImMessage) => `${sign}${ID}`
export const isMarker = (message: ImMessage) => textOf(message).includes(sign)
export const targetOf = (message: ImMessage) => textOf(message).split('???')[1] ?? ''
