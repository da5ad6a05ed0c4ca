import { toast } from '@/phone/overlays'
import { currentPage } from '@/phone/pages'
import { hundredths, yuan } from '@/utils/money'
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

/** Fields that are numbers, by the end of their names. */
const states =
  'status|type|is|read|unlock|appointment|release|urge|feedback|teacher|svip|tourist|has_live|im_guide|payment'
const counts = 'num|more|total|page|score|integral|level|length|view_max|minutes|participants|last_day|step'
const others = 'sort|top|index|section_no|compose|latex|tof|similar|virtual|rts|order_addr|id'
/** Up to 15 digits: a longer number, such as that of a parcel, would lose the last ones. */
const numberAsText = new RegExp(
  `(["_](?:${states}|${counts}|${others})|"is_\\w+)":\\s*"(-?(?:0|[1-9]\\d{0,14}))"`,
  'g',
)

/** Fields that are text, by the end of their names, also where it is a number: a nickname "2026", the answer "15.5". */
const written = 'answer|name|nickname|title|text|content'
const numbers = 'mobile|mobile_full|order_no|code_no|refund_no|delivery_no|video_id'
const textAsNumber = new RegExp(`(["_](?:${written}|${numbers})":)\\s*(-?\\d[\\d.eE+-]*)`, 'g')

/** Amounts of money, which are told with two decimals. They may come as 40, 48.300000000000004, "40" or "1,299.00". */
const amounts = 'price|amount|balance|(?:save|freight|promotion|deduction|coupon)_money'
const anyAmount = new RegExp(`((?:${amounts})":)\\s*(?:"(-?\\d[\\d,]*(?:\\.\\d+)?)"|(-?\\d[\\d.eE+-]*))`, 'g')
const inYuan = (text: string) => yuan(hundredths(text.replaceAll(',', '')))

/** What coupons are worth is told as it comes, such as 5.5. It may have been reckoned, too. */
const inexact = /(money":\s*)(\d+\.\d{3,}(?:e-\d+)?)/g

/**
 * The service sends some numbers as text, "1" for 1, and some texts of digits as numbers. Here they become what they are, so
 * that pages can compare them. Everything else stays as it came.
 *
 * It takes and returns JSON: for a reply with 2,000 questions that is twenty times faster than a walk through its fields.
 */
export const withNumbers = (json: string): string =>
  json
    .replace(numberAsText, '$1":$2')
    .replace(textAsNumber, '$1"$2"')
    .replace(
      anyAmount,
      (_, name: string, text?: string, number?: string) => `${name}"${inYuan(text ?? number!)}"`,
    )
    .replace(inexact, (_, name: string, amount: string) => `${name}${hundredths(amount) / 100}`)

/** The fields in which the service sends lists. */
export const listNames = ['list', 'lists']
/** Lists beside goods for sale. A page that sells must not fail for one of them. */
export const goodsLists = ['coupons', 'composes', 'specs', 'frees', 'bind_courses']

/**
 * Has lists come as lists. Missing ones are `null`, and the service's language makes an object of a list from which it has
 * taken rows: `{ "1": …, "2": … }`.
 */
export function withLists<Answer>(answer: Answer, names: readonly string[] = listNames): Answer {
  if (typeof answer !== 'object' || answer === null) return answer
  const others = names.filter(name => name in answer && !Array.isArray(Reflect.get(answer, name)))
  const made = others.map(name => [name, listOf(Reflect.get(answer, name))])
  return made.length ? { ...answer, ...Object.fromEntries(made) } : answer
}

function listOf(value: unknown): unknown {
  if (!value) return []
  // Only rows make a list: answers by the ids of their questions have numbers for names, too.
  const isRow = ([name, row]: [string, unknown]) => /^\d+$/.test(name) && typeof row === 'object'
  return typeof value === 'object' && Object.entries(value).every(isRow) ? Object.values(value) : value
}

/** The service's language knows no empty records: they come as `[]`. */
export const isEmptyRecord = (answer: unknown): boolean => Array.isArray(answer) && !answer.length
