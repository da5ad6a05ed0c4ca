import { failed, isNothing, refusalSaying, type Refusal, type Reply } from '@/request'
import { pause } from '@/utils/pause'
import { dayMs, doubtsOf, isOpen, openDoubt } from './doubts'
import { goodToKnow, untold } from './goodToKnow'
import { session, whoIsHere } from './session'

/** Looks up whether something that was sent has arrived at the service. */
export interface Look<Found = unknown> {
  /**
   * What was found, or 0. If there can be several, a number that rises with each new one, such as a count or an id, or the
   * newest one with its `id`.
   */
  find(): Promise<Reply<Found | 0>>
  /** There can be several: a look before sending is needed to tell the new one from the old ones. */
  isOneOfMany?: boolean
  /** Nobody means another one, such as an exam that waits on the phone: it is looked for in a month, too. */
  isOnlyOne?: boolean
  /** The sender asks the person before it may be there twice, such as a payment: they needn't wait for an answer. */
  asksPerson?: boolean
}

/** How long a look may take: somebody waits for it. */
const lookMs = 10_000

const lookFor =
  (isOneOfMany: boolean) =>
  <Seen, Found>(
    ask: () => Promise<Reply<Seen>>,
    finds: (seen: Seen) => Found | false | 0 | null | undefined,
  ): Look<Found> => ({
    isOneOfMany,
    async find() {
      const seen = await Promise.race([ask(), pause(lookMs)])
      if (failed(seen)) return seen
      try {
        return finds(seen) || 0
      } catch {
        // Some answers are `null` or `[]` where there is nothing. One that can't be read keeps nobody from sending.
        return isNothing(seen) ? 0 : untold
      }
    },
  })
const numberOf = (found: unknown) =>
  typeof found === 'number' ? found : Number((found as { id?: unknown }).id) || 1
const isNewer = <Found>(found: Found | 0, before: number): found is Found => numberOf(found) > before

/** For what can be there only once, such as a redeemed code. `finds` looks for it in the reply to `ask`. */
export const isThere = lookFor(false)
/** For what can be there several times, such as orders or comments. `finds` returns their number, or the newest or its id. */
export const oneMore = lookFor(true)

/** The answer if a look hasn't found what was sent: it got lost, and can be sent again. */
export const notThere = refusalSaying('')

const monthMs = 30 * dayMs
/** How long something that a look hasn't found may still arrive: an unpaid order waits for half an hour. */
const lateMs = 1_800_000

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
 *
 * Nobody waits in vain for a look that isn't answered. One before the first attempt is only good to know. While it is in
 * doubt whether something has arrived, it isn't sent again, but for half an hour at most. Whoever may pay twice is asked.
 */
export function sendOnce<Answer, Found>(
  name: string,
  look: Look<Found>,
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer | Found>> {
  const isStillHere = whoIsHere()
  const doubts = doubtsOf()
  const key = `${session.user?.id} ${name}`

  function keepDoubt(before: number, ms: number): void {
    const since = Date.now()
    doubts.change(all => {
      for (const old in all) if (!isOpen(all[old]!)) delete all[old]
      all[name] = { ...all[name], before, since, until: since + (look.isOnlyOne ? monthMs : ms) }
    })
  }

  /** The doubt ends with an answer, if the person is still here to hear it. Otherwise they find it when they are back. */
  function answered<Outcome>(outcome: Outcome): Outcome {
    if (isStillHere()) doubts.change(all => delete all[name])
    return outcome
  }

  /** The reply got lost, or is a refusal that may be about an earlier attempt: only a look can tell what has arrived. */
  async function lookAfter(before = openDoubt(name)?.before, refusal?: Refusal): Promise<Reply<Found>> {
    if (before === undefined || !isStillHere()) return refusal
    const now = await goodToKnow(look.find)
    if (failed(now)) return undefined
    if (isNewer(now, before)) return answered(now)
    keepDoubt(before, lateMs) // it may still be on its way
    return refusal ?? notThere
  }

  async function sendNew(): Promise<Reply<Answer | Found>> {
    const now = look.isOneOfMany ? await goodToKnow(look.find) : 0
    // Somebody who has to sign in again isn't to take that for a lost reply.
    if (!isStillHere()) return failed(now) ? now : undefined
    // If the service doesn't tell, there is only the reply to go by, and what the sender notes.
    const before = failed(now) ? undefined : numberOf(now)
    if (before !== undefined) keepDoubt(before, dayMs)
    const reply = await send()
    return reply === undefined ? lookAfter(before) : answered(reply)
  }

  /** An earlier attempt may have arrived. */
  async function sendInDoubt(before: number, since: number): Promise<Reply<Answer | Found>> {
    const now = await goodToKnow(look.find)
    if (!isStillHere()) return failed(now) ? now : undefined
    if (!failed(now) && isNewer(now, before)) return answered(now)
    // The service may only be busy: that doesn't end a doubt.
    if (failed(now) && !look.asksPerson && Date.now() < since + lateMs) return undefined
    keepDoubt(before, dayMs)
    const reply = await send()
    // A refusal may mean that the earlier attempt has arrived at last.
    return failed(reply) ? lookAfter(before, reply) : answered(reply)
  }

  function deliver(): Promise<Reply<Answer | Found>> {
    const { before, since } = openDoubt(name) ?? {}
    return before === undefined ? sendNew() : sendInDoubt(before, since!)
  }

  const sending = underWay.get(key) ?? deliver().finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending as Promise<Reply<Answer | Found>>
}

/** Whether an earlier attempt has arrived after all; `undefined` if the service doesn't say. */
export async function hasArrived(name: string, look: Look): Promise<boolean | undefined> {
  const before = openDoubt(name)?.before
  if (before === undefined) return false
  const now = await look.find()
  return failed(now) ? undefined : isNewer(now, before)
}
