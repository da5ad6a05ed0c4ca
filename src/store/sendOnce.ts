import { failed, type Refusal, type Reply } from '@/request'
import { session, whoIsHere } from './session'
import { userRecord } from './userRecord'

/** Looks up whether something that was sent has arrived at the service. */
export interface Look<Found = unknown> {
  /** What was found, or 0. If there can be several, a number that rises with each new one, such as a count or an id. */
  find(): Promise<Reply<Found | 0>>
  /** There can be several: a look before sending is needed to tell the new one from the old ones. */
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

/** For what can be there only once, such as a redeemed code. `finds` looks for it in the reply to `ask`. */
export const isThere = lookFor(false)
/** For what can be there several times, such as orders. `finds` returns their number, or the id of the newest. */
export const oneMore = lookFor(true)

/** Kept while nobody knows whether something has arrived. Until then, the next attempt looks before it sends. */
interface Doubt {
  /** The number that was found before sending. */
  before: number
  until: number
}

const minuteMs = 60_000
const dayMs = 1440 * minuteMs
/** How long something that a look hasn't found may still arrive: an unpaid order waits for half an hour. */
const lateMs = 30 * minuteMs

const doubtsOf = (userId = session.user?.id) =>
  userRecord<Record<string, Doubt>>('doubts', userId, () => ({}))

/** The answer if a look hasn't found what was sent: it got lost, and can be sent again. */
export const notThere: Refusal = { code: 0, msg: '', data: null, requestFail: true }

/** Stands for an unknown number: higher than any that a look finds, so that nothing counts as new. */
const unknown = Number.MAX_SAFE_INTEGER

const underWay = new Map<string, Promise<unknown>>()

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

  function keepDoubt(before: number, ms: number): void {
    const now = Date.now()
    doubts.change(all => {
      for (const old in all) if (all[old]!.until < now) delete all[old]
      all[name] = { before, until: now + ms }
    })
  }
  /** Whoever has gone meanwhile isn't told, and is not to send it again unawares. */
  function settled<Outcome>(outcome: Outcome): Outcome {
    if (isStillHere()) doubts.change(all => delete all[name])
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
      // If the service refuses the look, it is sent all the same, but a later look can't prove anything.
      if (!doubt) before = failed(now) ? unknown : numberOf(now)
      else if (isNew(now, before)) return settled(now)
      else if (isSilent(now, before)) return undefined // and might take it twice
    }
    if (!isStillHere()) return undefined
    keepDoubt(before, dayMs)
    const reply = await send()
    // Refused, perhaps because the first one has arrived at last: only a look can tell.
    if (reply !== undefined && !(doubt && failed(reply))) return settled(reply)
    const after = isStillHere() ? await look.find() : undefined
    if (after === undefined || isSilent(after, before)) return undefined
    if (isNew(after, before)) return settled(after)
    if (reply !== undefined) return settled(reply)
    keepDoubt(before, lateMs) // it may still be on its way
    return notThere
  }

  const key = `${session.user?.id} ${name}`
  const sending = underWay.get(key) ?? deliver().finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending as Promise<Reply<Answer | Found>>
}

/** Whether nobody knows if it has arrived. */
export const isInDoubt = (name: string): boolean => (doubtsOf().value[name]?.until ?? 0) > Date.now()

/** What may or may not have arrived, of names that begin with `kind`: the rest of each name. */
export const inDoubt = (kind: string): string[] =>
  Object.entries(doubtsOf().value)
    .filter(([name, { until }]) => name.startsWith(`${kind} `) && until > Date.now())
    .map(([name]) => name.slice(kind.length + 1))

/**
 * Call it when one more has arrived of what is told only by its number, whatever its name: it proves none of the others
 * of this `kind`.
 */
export function countsForNoOther(kind: string): void {
  doubtsOf().change(all => {
    for (const name in all) if (name.startsWith(`${kind} `)) all[name]!.before++
  })
}

/**
 * Call it when a list shows what was sent. `found` is the number or id that `oneMore` would find. The person has seen it
 * there: if they send the same again, they want another one.
 */
export function hasSeen(name: string, found: number): void {
  const doubts = doubtsOf()
  if (found > (doubts.value[name]?.before ?? unknown)) doubts.change(all => delete all[name])
}
