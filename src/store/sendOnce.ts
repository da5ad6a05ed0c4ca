import { failed, isEmptyRecord, type Refusal, type Reply } from '@/request'
import { session, whoIsHere, type LoginUser } from './session'
import { userRecord } from './userRecord'

/** Looks up whether something that was sent has arrived at the service. */
export interface Look<Found = unknown> {
  /**
   * What was found, or 0. If there can be several, a number that rises with each new one, such as a count or an id, or the
   * newest one with its `id`.
   */
  find(): Promise<Reply<Found | 0>>
  /**
   * There can be several: a look before sending is needed to tell the new one from the old ones. "again": only for whoever has
   * sent the same before.
   */
  isOneOfMany?: boolean | 'again'
}

const lookFor =
  (isOneOfMany: Look['isOneOfMany']) =>
  <Seen, Found>(
    ask: () => Promise<Reply<Seen>>,
    finds: (seen: Seen) => Found | false | 0 | null | undefined,
  ): Look<Found> => ({
    isOneOfMany,
    async find() {
      const seen = await ask()
      if (failed(seen)) return seen
      try {
        return finds(seen) || 0
      } catch {
        // Some answers are `null` or `[]` where there is nothing. One that can't be read keeps nobody from sending.
        return seen === null || isEmptyRecord(seen) ? 0 : notThere
      }
    },
  })
const numberOf = (found: unknown) =>
  typeof found === 'number' ? found : Number((found as { id?: unknown }).id) || 1
const isNewer = <Found>(found: Found | 0, before: number): found is Found => numberOf(found) > before

/** For what can be there only once, such as a redeemed code. `finds` looks for it in the reply to `ask`. */
export const isThere = lookFor(false)
/** For what can be there several times, such as orders. `finds` returns their number, or the newest or its id. */
export const oneMore = lookFor(true)
/** The same for what people write, and seldom write twice: nobody waits for a look before their first comment. */
export const sameAgain = lookFor('again')

/** Kept while nobody knows whether something has arrived. Until then, the next attempt looks before it sends. */
interface Doubt {
  /** The number that was found before sending. */
  before: number
  until: number
  /** What the sender has to know at the next attempt: see `noteInDoubt`. */
  note?: unknown
}

const minuteMs = 60_000
const dayMs = 1440 * minuteMs
/** How long something that a look hasn't found may still arrive: an unpaid order waits for half an hour. */
const lateMs = 30 * minuteMs

/** The doubts of the person who is signed in. What a guest has bought goes to the account that signs in next, and so do theirs. */
const doubtsOf = () =>
  userRecord<Record<string, Doubt>>('doubts', session.user?.id, () => ({}), { join: Object.assign })

const isOpen = ({ until }: Doubt) => until > Date.now()
function openDoubt(name: string): Doubt | undefined {
  const doubt = doubtsOf().value[name]
  return doubt && isOpen(doubt) ? doubt : undefined
}

/** The answer if a look hasn't found what was sent: it got lost, and can be sent again. */
export const notThere: Refusal = { code: 0, msg: '', data: null, requestFail: true }

const underWay = new Map<string, Promise<unknown>>()

/** How many texts are remembered. */
const textsKept = 200
/** The names of what somebody has written on this phone, the newest last: they may write the same again on any day. */
const writtenBy = (userId?: LoginUser['id']) => userRecord<string[]>('written', userId, () => [])

/**
 * Sends something that must not be sent twice, such as an order or a comment:
 *
 *     const look = isThere(() => redeemedCodes(1), ({ lists }) => lists.some(one => one.code === code))
 *     const reply = await sendOnce(`code ${code}`, look, () => redeemCode(code))
 *     if (!isDone(reply)) return
 *
 * Returns the reply. If that is lost, `look` checks whether it has arrived, and what it has found is returned. If that
 * check is lost, too, the answer is `undefined`, and the next attempt with this `name` checks first, on any page and even
 * after a restart of the app. An attempt while another one is under way shares its answer.
 */
export function sendOnce<Answer, Found>(
  name: string,
  look: Look<Found>,
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer | Found>> {
  const isStillHere = whoIsHere()
  const doubts = doubtsOf()
  const key = `${session.user?.id} ${name}`
  const written = look.isOneOfMany === 'again' ? writtenBy(session.user?.id) : undefined
  const isOneOfMany = written ? written.value.includes(name) : look.isOneOfMany

  function keepDoubt(before: number, ms: number): void {
    doubts.change(all => {
      for (const old in all) if (!isOpen(all[old]!)) delete all[old]
      all[name] = { ...all[name], before, until: Date.now() + ms }
    })
  }

  /** The doubt ends with an answer, if the person is still here to hear it. Otherwise they find it when they are back. */
  function answered<Outcome>(outcome: Outcome): Outcome {
    if (isStillHere()) doubts.change(all => delete all[name])
    return outcome
  }

  /** The reply got lost, or is a refusal that may be about an earlier attempt: only a look can tell what has arrived. */
  async function lookAfter(before = openDoubt(name)?.before, refusal?: Refusal): Promise<Reply<Found>> {
    const now = isStillHere() && before !== undefined ? await look.find() : undefined
    if (before === undefined || failed(now)) return undefined
    if (isNewer(now, before)) return answered(now)
    if (refusal) return answered(refusal)
    keepDoubt(before, lateMs) // it may still be on its way
    return notThere
  }

  async function sendNew(): Promise<Reply<Answer | Found>> {
    const now = isOneOfMany ? await look.find() : 0
    // Somebody who has to sign in again isn't to take that for a lost reply.
    if (now === undefined || !isStillHere()) return failed(now) ? now : undefined
    // If the service refuses to tell, there is only the reply to go by, and what the sender notes.
    const before = failed(now) ? undefined : numberOf(now)
    if (before !== undefined) keepDoubt(before, dayMs)
    const reply = await send()
    return reply === undefined ? lookAfter(before) : answered(reply)
  }

  /** An earlier attempt may have arrived. */
  async function sendInDoubt({ before }: Doubt): Promise<Reply<Answer | Found>> {
    const now = await look.find()
    if (!isStillHere()) return failed(now) ? now : undefined
    if (failed(now)) return undefined // the service may only be busy: that doesn't end a doubt
    if (isNewer(now, before)) return answered(now)
    keepDoubt(before, dayMs)
    const reply = await send()
    // A refusal may mean that the earlier attempt has arrived at last.
    return failed(reply) ? lookAfter(before, reply) : answered(reply)
  }

  async function deliver(): Promise<Reply<Answer | Found>> {
    const doubt = openDoubt(name)
    const reply = await (doubt ? sendInDoubt(doubt) : sendNew())
    if (!failed(reply) && isStillHere())
      written?.change(names => {
        const others = names.filter(other => other !== name)
        names.splice(0, names.length, ...others.slice(1 - textsKept), name)
      })
    return reply
  }

  const sending = underWay.get(key) ?? deliver().finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending as Promise<Reply<Answer | Found>>
}

/**
 * Call it while sending, for what the next attempt has to know, such as the order that is being paid. It is forgotten with the
 * doubt. If the look before sending has failed, there is a doubt only when you know what it would have found: `before`.
 */
export function noteInDoubt(name: string, note: unknown, before?: number): void {
  doubtsOf().change(all => {
    const doubt =
      openDoubt(name) ?? (before === undefined ? undefined : { before, until: Date.now() + dayMs })
    if (doubt) all[name] = { ...doubt, note }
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
    for (const rest of inDoubt(kind)) all[`${kind} ${rest}`]!.before++
  })
}

/**
 * Call it when a list shows what was sent: whoever has seen it there and sends the same again wants another one. `found`
 * is the number or id that `oneMore` would find. Answers whether it was in doubt until now.
 */
export function noteSeen(name: string, found: number): boolean {
  const doubts = doubtsOf()
  const doubt = doubts.value[name]
  const isNews = doubt !== undefined && found > doubt.before
  if (isNews) doubts.change(all => delete all[name])
  return isNews
}
