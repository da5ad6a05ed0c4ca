import { wholeNumber } from '@/utils/idOf'
import { hundredths, yuan } from '@/utils/money'

/** Fields that are numbers, by the end of their names. */
const states =
  'status|type|is|read|unlock|appointment|release|urge|feedback|teacher|svip|tourist|has_live|im_guide|payment'
const counts = 'num|more|total|page|score|integral|level|length|view_max|minutes|participants|last_day|step'
const others = 'sort|top|index|section_no|compose|latex|tof|similar|virtual|rts|order_addr|id|mid'
const numberAsText = new RegExp(
  `(["_](?:${states}|${counts}|${others})|"is_\\w+)":\\s*"(${wholeNumber})"`,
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
 * that pages can compare them. Everything else stays as it came, also ids in a plain list, which have no name to know them
 * by: see `idOf`.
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

/** Fields that are lists, by the end of their names. Where there is nothing, some come as `null` or "". */
const lists =
  'lists?|images|labels|types|coupons|composes|specs|frees|courses|banner|navigations|customs|evaluations'
const nothingAsList = new RegExp(`(["_](?:${lists})":)\\s*(?:null|"")`, 'g')

/** A quick look at the text: only few replies have to be walked through. */
const hasNumbersAsNames = (json: string) => /{\s*"\d+":/.test(json)

/** A list from which the service's language has taken rows comes as a record: `{ "1": …, "3": … }`. */
const withoutGaps = (_: string, value: unknown): unknown => {
  const names = typeof value === 'object' && value && !Array.isArray(value) ? Object.keys(value) : []
  return names.length && names.every(name => /^\d+$/.test(name)) ? Object.values(value as object) : value
}

type Paying = { data?: { prepay?: unknown } | null } | null

/** Reads a reply, so that everything in it is what it should be. `byId`: it has records whose names are ids. */
export function readReply(json: string, byId = false): unknown {
  const reply = JSON.parse(
    withNumbers(json).replace(nothingAsList, '$1[]'),
    !byId && hasNumbersAsNames(json) ? withoutGaps : undefined,
  ) as Paying
  // What a payment channel gets is signed: it goes on as it came.
  if (reply?.data?.prepay) reply.data.prepay = (JSON.parse(json) as Paying)!.data!.prepay
  return reply
}
