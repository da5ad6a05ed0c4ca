import { expect, test, vi } from 'vitest'
import { overlays } from '@/phone/overlays'
import type { Reply } from '@/request'
import type { Look } from '@/store/sendOnce'
import { session } from '@/store/session'
import { usePurchase } from './usePurchase'

const page = vi.hoisted(() => ({
  onTop: true,
  leave: () => {},
  later: (ms: number, run: () => void) => setTimeout(run, ms),
  onUnload(run: () => void) {
    page.leave = run
  },
  onReturn: () => () => {},
}))
vi.mock('@/phone/pages', async load => ({ ...(await load<object>()), usePage: () => page }))
const channel = vi.hoisted(() => ({ pay: vi.fn() }))
vi.mock('@/phone/outside/payment', () => ({ payment: channel }))

/** Picks by chance, but the same in each run of the tests. */
function chance(seed: number) {
  const next = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  return <Choice>(...choices: Choice[]): Choice => choices[Math.floor(next() * choices.length)]!
}

const refusal = { code: 0, msg: '系统繁忙', data: null }
const wait = (ms: number) => new Promise(done => setTimeout(done, ms))

/** Somebody buys one thing on a bad day, and tries until they are told that it is theirs. In the end all works. */
async function buyOne(seed: number, what: string) {
  const isPosted = what !== 'a course'
  /** The order itself takes them. */
  const costsPoints = what === 'a book for points'
  const pick = chance(seed)
  const orders: { isHeard: boolean }[] = []
  /** The payments that have taken money. */
  const taken = new Set<string>()
  const paid = new Set<number>()
  let worksWell = false
  let yeses = 0

  async function ask<Answer>(answer: () => Answer): Promise<Reply<Answer>> {
    await wait(pick(50, 300))
    const fault = worksWell ? '' : pick('', '', '', '', 'lost', 'reply lost', 'refused')
    if (fault === 'lost') return undefined
    if (fault === 'refused') return refusal
    const reply = answer()
    return fault ? undefined : reply
  }
  const newestPaid = () => orders.findLastIndex(({ isHeard }) => isHeard) + 1
  const look: Look = {
    isOneOfMany: isPosted,
    find: () => ask(() => (isPosted ? newestPaid() : Math.min(1, newestPaid()))),
  }

  channel.pay.mockImplementation(async ({ provider, orderInfo }: { provider: string; orderInfo: number }) => {
    await wait(1000)
    const payment = `${provider} ${orderInfo}`
    if (taken.has(payment)) return true
    const ending = worksWell
      ? 'paid'
      : pick('paid', 'paid in silence', 'silence', 'called off', 'closed', 'left')
    if (ending === 'closed') throw new Error('未安装微信')
    if (ending === 'called off') return false
    if (ending === 'silence') return undefined
    taken.add(payment)
    paid.add(orderInfo)
    if (ending === 'left') {
      page.onTop = false
      page.leave()
    }
    return ending === 'paid' || undefined
  })

  let price = 1
  const openPage = () => {
    page.onTop = true
    return usePurchase({
      order: () =>
        ask(() => {
          const order_id = orders.push({ isHeard: costsPoints })
          if (costsPoints) taken.add(`points ${order_id}`)
          return { order_id, prepay: order_id, type: pick(0, 1, 2) }
        }),
      prepare: isPosted
        ? id => ask(() => (orders[id! - 1]!.isHeard ? refusal : { prepay: id }) as { prepay?: number })
        : undefined,
      due: costsPoints ? () => 0 : undefined,
      shows: () => price,
      proof: () => [`${what} ${seed}`, look],
    })
  }
  let purchase = openPage()
  let isTold: boolean | undefined
  for (let tries = 0; tries < 12 && !isTold; tries++) {
    worksWell = tries > 9
    if (worksWell || pick(true, false)) for (const id of paid) orders[id - 1]!.isHeard = true
    if (!page.onTop || pick(true, false, false)) purchase = openPage()
    price = pick(price, price, 1, 2)
    const paying = purchase.pay(pick('wxpay', 'wxpay', 'alipay')).then(isPaid => (isTold = isPaid ?? false))
    isTold = undefined
    while (isTold === undefined) {
      await vi.advanceTimersByTimeAsync(100)
      const question = overlays.modals[0]
      const goesOn = worksWell || pick(true, false)
      if (question && goesOn) yeses++
      question?.answer(goesOn)
    }
    await paying
    await vi.advanceTimersByTimeAsync(pick(1000, 100_000))
  }
  return { isTold, isTaken: taken.size > 0, isTwice: taken.size > 1 + yeses }
}

test.each(['a course', 'a book', 'a book for points'])(
  'whatever gets lost, %s is paid once, unless somebody says that they want to pay again',
  async what => {
    vi.useFakeTimers()
    for (let seed = 1; seed <= 500; seed++) {
      session.start({ id: seed })
      expect(await buyOne(seed, what), `seed ${seed}`).toEqual({
        isTold: true,
        isTaken: true,
        isTwice: false,
      })
    }
    vi.useRealTimers()
  },
)
