import { toast } from '@/phone/overlays'
import { currentPage } from '@/phone/pages'
import { noReply } from '@/utils/texts'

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

/**
 * What a request settles with: its data, a refusal, or `undefined` when the service has said nothing. It may have done
 * what it was asked for all the same: see `sendOnce`.
 */
export type Reply<T> = T | Refusal | undefined

/** The service no longer takes the token. */
export const endsSession = ({ code }: ReplyEnvelope) => [201, 202, 203].includes(Number(code))
const refuses = (reply: ReplyEnvelope) => [0, 301].includes(Number(reply.code)) || endsSession(reply)

/** The test after everything that is read: was there no reply, or a refusal? */
export function failed<T>(reply: Reply<T>): reply is Refusal | undefined {
  if (reply === undefined) return true
  if (typeof reply !== 'object' || reply === null) return false
  if ('requestFail' in reply && reply.requestFail) return true
  return 'code' in reply && 'msg' in reply && refuses(reply)
}

/**
 * The test after everything that is done: did the service do it?
 *
 *     if (!isDone(await requests.removeNote(id))) return
 *
 * When it refuses, what it says has been shown already; when it says nothing at all, that is told here, unless the
 * page that opens without a network tells it.
 */
export function isDone<T>(reply: Reply<T>): reply is T {
  if (!failed(reply)) return true
  const saysNothing = !reply || (Number(reply.code) === 0 && !reply.msg)
  if (saysNothing && currentPage()?.route !== 'pages/err/err') toast(noReply)
  return false
}

/** Asks once more when the session was over: the user is forgotten by then, and the service answers guests, too. */
export async function orAsGuest<T>(ask: () => Promise<Reply<T>>): Promise<Reply<T>> {
  const reply = await ask()
  return failed(reply) && Number(reply?.code) === 202 ? ask() : reply
}

/** What the service calls a list that it replies with. */
export const listNames = ['list', 'lists']

/** A list that the service doesn't have is there as an empty one. */
export function withLists<Answer>(answer: Answer): Answer {
  if (typeof answer !== 'object' || answer === null) return answer
  const missing = listNames.filter(name => name in answer && !answer[name as keyof Answer])
  return missing.length ? { ...answer, ...Object.fromEntries(missing.map(name => [name, []])) } : answer
}
