import { hideToast } from '@/phone/overlays'
import type { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { sendOnce, type Look } from '@/store/sendOnce'
import { pause } from '@/utils/pause'
import { attempt, submitting, type Result } from './attempt'
import { lastOrder } from './lastOrder'
import type { PurchaseRow, Way } from './purchaseRow'

/**
 * Buys something. However often that is tried, and whatever gets lost, the money is taken once: where nobody has said whether
 * it is bought, the `proof` tells.
 */
export async function payOnce<What>(
  row: PurchaseRow<What>,
  page: ReturnType<typeof usePage>,
  way: Way,
  what: What,
): Promise<Result> {
  if (!row.proof) return attempt(row, page, way, what)
  const [name, look] = row.proof(what)
  let tried = undefined as Result | undefined
  /** The service doesn't say what the person has bought by now. */
  let isUntold = false

  async function find() {
    // A payment that only the channel has told of is no lost one. It stays in doubt, so that the next try doesn't take more.
    if (tried?.is === 'paid') return undefined
    const found = await submitting(look.find(), page)
    isUntold = !tried && failed(found)
    return found
  }

  const reply = await sendOnce(name, { ...look, find, asksPerson: true }, async () => {
    tried = await attempt(row, page, way, what, isUntold)
    if (tried.is === 'settled' || tried.is === 'paid before') return true
    if (tried.is === 'paid') return (await submitting(isHeard(look), page)) || undefined
    // A refusal settles nothing while an order is kept that may be paid.
    return tried.is === 'refused' && !lastOrder(name) ? tried.reply : undefined
  })
  if (!tried) return failed(reply) ? { is: 'refused', reply } : { is: 'paid before' }
  if (!failed(reply)) {
    if (tried.is === 'refused') hideToast() // it says why that was in vain
    return bought(tried)
  }
  return tried.is === 'failed' && !reply ? { is: 'unanswered' } : tried
}

/** The channel may tell the service some seconds later than us. Until then no page would find what was bought. */
async function isHeard({ isOneOfMany, find }: Look): Promise<boolean> {
  if (isOneOfMany) return true // whoever buys it again wants another one
  async function look(): Promise<boolean> {
    for (let looks = 0; looks < 5; looks++) {
      const found = await find()
      if (found !== 0) return !failed(found)
      await pause(1000)
    }
    return false
  }
  return Promise.race([look(), pause(5000).then(() => false)])
}

/** It is theirs after this try, but from an earlier one if this one can't have paid for it. */
function bought(tried: Result): Result {
  const { is, order_id } = tried
  const isRefused = is === 'refused' && tried.reply && !order_id
  const hasPaid = is !== 'paid before' && is !== 'called off' && !isRefused
  return { is: hasPaid ? 'paid' : 'paid before', order_id }
}
