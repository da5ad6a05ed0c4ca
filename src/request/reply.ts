import { toast } from '@/phone/overlays'
import { currentPage } from '@/phone/pages'
import { noReply } from '@/utils/texts'

/** The body of every reply. */
export interface ReplyEnvelope<T = unknown> {
  /** 1 success; 0 refused, with a message for the user; 201 to 203 the session is over; 301 choose a subject first. */
  code: number
  msg: string
  data: T
}

/** A reply in which the service has refused the request. */
export interface Refusal extends ReplyEnvelope {
  requestFail?: true
}

/** A refusal that doesn't come from the service. For "" `isDone` finds words. */
export const refusalSaying = (msg: string): Refusal => ({ code: 0, msg, data: null, requestFail: true })

/**
 * The result of a request: its data, a refusal, or `undefined` if there was no reply. Without a reply, the service may
 * have done it all the same: see `sendOnce`.
 */
export type Reply<T> = T | Refusal | undefined

/** Why the service refuses what needs an account for messaging. It is meant for the app and not for the person. */
export const noMessagingAccount = '还未注册IM账户'

/** The service no longer takes the token. */
export const endsSession = ({ code }: ReplyEnvelope) => [201, 202, 203].includes(code)
const refuses = (reply: ReplyEnvelope) => [0, 301].includes(reply.code) || endsSession(reply)

/** Whether there was no reply, or a refusal. Use it after each request that reads something. */
export function failed<T>(reply: Reply<T>): reply is Refusal | undefined {
  if (reply === undefined) return true
  if (typeof reply !== 'object' || reply === null) return false
  if ('requestFail' in reply && reply.requestFail) return true
  return 'code' in reply && 'msg' in reply && refuses(reply)
}

/** The service's words for why it has refused, or "". When the session is over, the login page says so. */
export const refusalIn = (reply: Reply<unknown>): string =>
  failed(reply) && reply && !endsSession(reply) ? (reply.msg ?? '') : ''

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
  // Lists ask for a subject by themselves, so nothing has been said yet of a 301.
  const isUntold = !reply || reply.code === 301 || (reply.code === 0 && !reply.msg)
  if (isUntold && currentPage()?.route !== 'pages/err/err') toast(reply?.msg || noReply)
  return false
}

/** Repeats a request as a guest if the session has ended. */
export async function orAsGuest<T>(ask: () => Promise<Reply<T>>): Promise<Reply<T>> {
  const reply = await ask()
  return failed(reply) && reply?.code === 202 ? ask() : reply
}

/** The service's language knows no empty records: they come as `[]`. */
export const isEmptyRecord = (answer: unknown): boolean => Array.isArray(answer) && !answer.length

/** Whether the service says that there is nothing, as a record or in place of one. */
export const isNothing = (answer: unknown): boolean => answer === null || isEmptyRecord(answer)

/** A record that may be missing: then the service says `null`, "" or `[]`. */
export const recordIn = <Fields extends object>(
  sent: Fields | [] | '' | null | undefined,
): Fields | undefined => (sent && Object.keys(sent).length ? (sent as Fields) : undefined)
