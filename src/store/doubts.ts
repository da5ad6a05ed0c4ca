import { withNumbers } from '@/request/readReply'
import { session } from './session'
import { userRecord } from './userRecord'

/** Kept while nobody knows whether something has arrived. Until then, the next attempt looks before it sends. */
interface Doubt {
  /** The number that was found before sending, if anybody has told it. */
  before?: number
  /** When it was sent or looked for last. */
  since: number
  until: number
  /** What the sender has to know at the next attempt: see `noteInDoubt`. */
  note?: unknown
}

export const dayMs = 86_400_000

/** Earlier versions of the app didn't keep since when, and had the ids in names as they had come, as number or text. */
function renew(doubts: Record<string, Doubt>): void {
  for (const [name, doubt] of Object.entries(doubts)) {
    if (doubt.since) continue
    delete doubts[name]
    doubts[withNumbers(name)] = { ...doubt, since: doubt.until - dayMs }
  }
}

/** The doubts of the person who is signed in. What a guest has bought goes to the account that signs in next, and so do theirs. */
export const doubtsOf = () =>
  userRecord<Record<string, Doubt>>('doubts', session.user?.id, () => ({}), { renew, join: Object.assign })

export const isOpen = ({ until }: Doubt) => until > Date.now()
export function openDoubt(name: string): Doubt | undefined {
  const doubt = doubtsOf().value[name]
  return doubt && isOpen(doubt) ? doubt : undefined
}

/**
 * Call it while sending, for what the next attempt has to know, such as the order that is being paid. It is forgotten with the
 * doubt. `before`: what a look would have found, if you know it.
 */
export function noteInDoubt(name: string, note: unknown, before?: number): void {
  const since = Date.now()
  const doubt = openDoubt(name)
  doubtsOf().change(all => {
    all[name] = { since, until: since + dayMs, ...doubt, before: doubt?.before ?? before, note }
  })
}
export const notedInDoubt = (name: string): unknown => openDoubt(name)?.note

export const isInDoubt = (name: string) => openDoubt(name) !== undefined

/** What may or may not have arrived: all names that begin with `kind`, without that word. */
export const inDoubt = (kind: string): string[] =>
  Object.keys(doubtsOf().value)
    .filter(name => name.startsWith(`${kind} `) && openDoubt(name))
    .map(name => name.slice(kind.length + 1))

/** Call it when the person begins anew: what they send from then on is another one, whatever has become of the last. */
export function forgetDoubts(kind: string): void {
  for (const rest of inDoubt(kind)) doubtsOf().change(all => delete all[`${kind} ${rest}`])
}

/**
 * Call it when another one has surely arrived, such as a second gift. A look only counts: it would take that one for the
 * gift whose reply got lost.
 */
export function provesNoOther(kind: string): void {
  doubtsOf().change(all => {
    for (const rest of inDoubt(kind)) all[`${kind} ${rest}`]!.before!++
  })
}

/**
 * Call it when a list shows what was sent: whoever has seen it there and sends the same again wants another one. `found`
 * is the number or id that `oneMore` would find. Answers whether it was in doubt until now.
 */
export function noteSeen(name: string, found: number): boolean {
  const doubts = doubtsOf()
  const doubt = doubts.value[name]
  const isNews = doubt?.before !== undefined && found > doubt.before
  if (isNews) doubts.change(all => delete all[name])
  return isNews
}
