import { failed, isLost, type Refusal, type Reply } from '@/request'
import { session } from './session'
import { userRecord } from './userRecord'

/** How often something is there, as the service has it now: the number rises when it arrives. */
export type Look = () => Promise<Reply<number>>

/** Makes a look of a request, and of what is to be found in its reply. */
export const lookFor =
  <Seen>(ask: () => Promise<Reply<Seen>>, finds: (seen: Seen) => number | boolean): Look =>
  async () => {
    const seen = await ask()
    return failed(seen) ? seen : Number(finds(seen))
  }

const minute = 60_000
const day = 1440 * minute
const notThere: Refusal = { code: 0, msg: '', data: null, requestFail: true }
const underWay = new Map<string, Promise<unknown>>()

/**
 * Sends what would be there twice, or be refused, if it were sent again. Gives the reply, or `true` when only the look
 * has found it; a refusal, without words when it got lost; `undefined` when nobody has said. As long as that is so,
 * also when the app is closed, the next attempt under this `name` looks first. One that comes meanwhile joins in.
 */
export function sendOnce<Answer>(
  name: string,
  look: Look,
  send: () => Promise<Reply<Answer>>,
): Promise<Reply<Answer | true>> {
  const userId = session.user?.id
  /** What was found before something was sent whose fate is open, and until when that counts. */
  const doubts = userRecord<Record<string, [before: number, until: number]>>('doubts', userId, () => ({}))
  const doubt = (before: number, ms: number) => doubts.change(all => (all[name] = [before, Date.now() + ms]))
  function settled<Outcome>(outcome: Outcome): Outcome {
    doubts.change(all => delete all[name])
    return outcome
  }

  async function found(): Promise<number | undefined> {
    const now = await look()
    // Nothing is sent for who has signed in since. Who refuses to tell keeps nobody from sending.
    if (isLost(now) || session.user?.id !== userId) return undefined
    return failed(now) ? 0 : now
  }
  async function deliver(): Promise<Reply<Answer | true>> {
    const now = await found()
    if (now === undefined) return undefined
    const [earlier, until] = doubts.value[name] ?? [now, 0]
    const before = until > Date.now() ? earlier : now
    if (now > before) return settled(true)
    doubt(before, day)
    const reply = await send()
    if (!isLost(reply)) return settled(reply)
    const after = await found()
    if (after === undefined) return undefined
    if (after > before) return settled(true)
    doubt(before, minute) // it may still be on its way
    return notThere
  }

  const key = `${userId} ${name}`
  const sending = underWay.get(key) ?? deliver().finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending as Promise<Reply<Answer | true>>
}
