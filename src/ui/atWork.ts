import { currentPage } from '@/phone/pages'
import { once } from '@/utils/once'

/** How long a tap may go without an answer before the sign fades in. Quick replies show none. */
const signAfterMs = 100

/**
 * For every tap that the service has to answer, on a button or in a dialog:
 *
 *     const redeem = atWork(async () => {
 *       if (isDone(await requests.redeemCode(code.value))) toast('领取成功')
 *     })
 *
 * While one is under way, further taps are dropped and the page shows that it is working. If the person is asked first,
 * only the request after the question counts as work:
 *
 *     const remove = once(async () => {
 *       if (await modal(question)) isDone(await showWork(requests.remove(id)))
 *     })
 */
export function atWork<Given extends unknown[], Answer>(
  send: (...given: Given) => Promise<Answer>,
  title?: string,
): (...given: Given) => Promise<Answer | undefined> {
  return once((...given) => showWork(send(...given), title))
}

/**
 * Shows on the page on top that it is working, until `work` has ended. What follows after waiting for anything names its
 * `page`: another one may be on top by then.
 */
export async function showWork<Answer>(
  work: Promise<Answer>,
  title = '请稍候...',
  page = currentPage(),
): Promise<Answer> {
  const signs = page?.work
  const sign = { title }
  const waiting = setTimeout(() => signs?.add(sign), signAfterMs)
  try {
    return await work
  } finally {
    clearTimeout(waiting)
    signs?.delete(sign)
  }
}
