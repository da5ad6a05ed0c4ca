/** The body of every reply. */
export interface ReplyEnvelope<T = unknown> {
  /** 1 success; 0 refused, with a message for the user; 201 to 203 the session is over; 301 choose a subject first. */
  code: number | string
  msg: string
  data: T
}

/** A reply that brings nothing to work with. */
export interface Refusal extends ReplyEnvelope {
  requestFail?: true
}

/** What a request settles with: its data, a refusal, or `undefined` when there was no reply at all. */
export type Reply<T> = T | Refusal | undefined

const refusingCodes = new Set([0, 201, 202, 203, 301])

/** The one test after every request: was there no reply, or a refusal? */
export function failed<T>(reply: Reply<T>): reply is Refusal | undefined {
  if (reply === undefined) return true
  if (typeof reply !== 'object' || reply === null) return false
  if ('requestFail' in reply && reply.requestFail) return true
  return 'code' in reply && 'msg' in reply && refusingCodes.has(Number(reply.code))
}

/** Asks once more when the session was over: the user is forgotten by then, and the service answers guests, too. */
export async function orAsGuest<T>(ask: () => Promise<Reply<T>>): Promise<Reply<T>> {
  const reply = await ask()
  return failed(reply) && Number(reply?.code) === 202 ? ask() : reply
}
