import { failed, type Refusal, type Reply } from '@/request'
import { session, whoIsHere } from './session'
import { userRecord } from './userRecord'

/** Asks the service whether something is there by now. */
export interface Look<Found = unknown> {
  /** What is there, or 0. Where there can be several of it, a number that rises with each one that is added. */
  find(): Promise<Reply<Found | 0>>
  /** There can be several of it, so that only a look before tells the new one from the old ones. */
  isOneOfMany?: boolean
}

const lookFor =
  (isOneOfMany: boolean) =>
  <Seen, Found>(
    ask: () => Promise<Reply<Seen>>,
    finds: (seen: Seen) => Found | false | 0 | null | undefined,
  ): Look<Found> => ({
    isOneOfMany,
    async find() {
      const seen = await ask()
      return failed(seen) ? seen : finds(seen) || 0
    },
  })
const numberOf = (found: unknown) => (typeof found === 'number' ? found : 1)

/** For what is there once, such as a code that is redeemed: `finds` tells it from what `ask` replies. */
export const isThere = lookFor(false)
/** For what can be there several times, such as orders: `finds` gives their number, or the newest one's id. */
export const oneMore = lookFor(true)

/** What came of it is open: so many were found before it was sent, and the next attempt looks first until then. */
interface Doubt {
  before: number
  until: number
}

const minuteMs = 60_000
const dayMs = 1440 * minuteMs
/** An unpaid order is cancelled after this time. */
const lateMs = 30 * minuteMs

const doubtsOf = (userId = session.user?.id) =>
  userRecord<Record<string, Doubt>>('doubts', userId, () => ({}))

/** It got lost: a look has not found it, and it can be sent again. */
export const notThere: Refusal = { code: 0, msg: '', data: null, requestFail: true }

/** More than any look finds. */
const unknown = Number.MAX_SAFE_INTEGER

const underWay = new Map<string, Promise<unknown>>()

/**
 * Sends what would be there twice, or be refused, if it were sent again:
 *
 *     const look = isThere(() => redeemedCodes(1), ({ lists }) => lists.some(one => one.code === code))
 *     const reply = await sendOnce(`code ${code}`, look, () => redeemCode(code))
 *     if (!isDone(reply)) return
 *
 * Gives the reply, or what the look has found when the reply was lost. While nobody has said whether it is there, that
 * is `undefined`, and the next attempt under this `name` looks first: on every page, and also after the app was closed.
 * An attempt that comes while one is under way joins it.
 */
export function sendOnce<Answer, Found>(
  name: string,
  look: Look<Found>,
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer | Found>> {
  const isStillHere = whoIsHere()
  const doubts = doubtsOf()

  function keepDoubt(before: number, ms: number): void {
    const now = Date.now()
    doubts.change(all => {
      for (const old in all) if (all[old]!.until < now) delete all[old]
      all[name] = { before, until: now + ms }
    })
  }
  function settled<Outcome>(outcome: Outcome): Outcome {
    doubts.change(all => delete all[name])
    return outcome
  }

  const isNew = (found: Reply<Found | 0>, before: number): found is Found =>
    !failed(found) && numberOf(found) > before

  /** A busy service refuses what it tells at other times. */
  const isSilent = (found: Reply<Found | 0>, before: number) => failed(found) && before < unknown

  async function deliver(): Promise<Reply<Answer | Found>> {
    const known = doubts.value[name]
    const doubt = known && known.until > Date.now() ? known : undefined
    let before = doubt?.before ?? 0
    if (doubt || look.isOneOfMany) {
      const now = await look.find()
      if (now === undefined) return undefined
      // Who refuses to tell keeps nobody from sending, but can't prove anything later, either.
      if (!doubt) before = failed(now) ? unknown : numberOf(now)
      else if (isNew(now, before)) return settled(now)
      else if (look.isOneOfMany && isSilent(now, before)) return undefined // and would take it twice
    }
    if (!isStillHere()) return undefined
    keepDoubt(before, dayMs)
    const reply = await send()
    if (reply !== undefined) return settled(reply)
    const after = isStillHere() ? await look.find() : undefined
    if (after === undefined || isSilent(after, before)) return undefined
    if (isNew(after, before)) return settled(after)
    keepDoubt(before, lateMs) // it may still be on its way
    return notThere
  }

  const key = `${session.user?.id} ${name}`
  const sending = underWay.get(key) ?? deliver().finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending as Promise<Reply<Answer | Found>>
}

/** The names, without their `kind`, of what it is open for whether it is there. */
export const inDoubt = (kind: string): string[] =>
  Object.entries(doubtsOf().value)
    .filter(([name, { until }]) => name.startsWith(`${kind} `) && until > Date.now())
    .map(([name]) => name.slice(kind.length + 1))

/**
 * The person sees it among theirs, with the number or id that `oneMore` finds: what they send from now on is meant as
 * another one.
 */
export function hasSeen(name: string, found: number): void {
  const doubts = doubtsOf()
  if (found > (doubts.value[name]?.before ?? unknown)) doubts.change(all => delete all[name])
}
