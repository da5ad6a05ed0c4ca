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

/** A reply in which the service has refused the request. */
export interface Refusal extends ReplyEnvelope {
  requestFail?: true
}

/**
 * The result of a request: its data, a refusal, or `undefined` if there was no reply. Without a reply, the service may
 * have done it all the same: see `sendOnce`.
 */
export type Reply<T> = T | Refusal | undefined

/** The service no longer takes the token. */
export const endsSession = ({ code }: ReplyEnvelope) => [201, 202, 203].includes(Number(code))
const refuses = (reply: ReplyEnvelope) => [0, 301].includes(Number(reply.code)) || endsSession(reply)

/** Whether there was no reply, or a refusal. Use it after each request that reads something. */
export function failed<T>(reply: Reply<T>): reply is Refusal | undefined {
  if (reply === undefined) return true
  if (typeof reply !== 'object' || reply === null) return false
  if ('requestFail' in reply && reply.requestFail) return true
  return 'code' in reply && 'msg' in reply && refuses(reply)
}

/**
 * Whether the service has done it. Use it after each request that changes something:
 *
 *     if (!isDone(await requests.removeNote(id))) return
 *
 * The reason of a refusal has already been shown. If there is none, or no reply, a toast says so here, except on the error
 * page.
 */
export function isDone<T>(reply: Reply<T>): reply is T {
  if (!failed(reply)) return true
  const saysNothing = !reply || (Number(reply.code) === 0 && !reply.msg)
  if (saysNothing && currentPage()?.route !== 'pages/err/err') toast(noReply)
  return false
}

/** Repeats a request as a guest if the session has ended. */
export async function orAsGuest<T>(ask: () => Promise<Reply<T>>): Promise<Reply<T>> {
  const reply = await ask()
  return failed(reply) && Number(reply?.code) === 202 ? ask() : reply
}

/** The fields in which the service sends lists. */
export const listNames = ['list', 'lists']

/** Turns missing lists (`null`) into empty ones. */
export function withLists<Answer>(answer: Answer): Answer {
  if (typeof answer !== 'object' || answer === null) return answer
  const missing = listNames.filter(name => name in answer && !answer[name as keyof Answer])
  return missing.length ? { ...answer, ...Object.fromEntries(missing.map(name => [name, []])) } : answer
}
