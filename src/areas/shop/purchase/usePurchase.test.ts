import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { overlays, toast } from '@/phone/overlays'
import type { Reply } from '@/request'
import type { Look } from '@/store/sendOnce'
import { session } from '@/store/session'
import type { Prepared } from '../types'
import type { Way } from './purchaseRow'
import type { Price } from './usePrice'
import { usePurchase } from './usePurchase'

const page = vi.hoisted(() => ({
  onTop: true,
  later: (_ms: number, run: () => void) => setTimeout(run),
  onUnload: vi.fn<(run: () => void) => void>(),
  onReturn: () => () => {},
}))
vi.mock('@/phone/pages', async load => ({ ...(await load<object>()), usePage: () => page }))
const channel = vi.hoisted(() => ({ pay: vi.fn() }))
vi.mock('@/phone/outside/payment', () => ({ payment: channel }))

beforeEach(() => {
  session.start({ id: 1 })
  page.onTop = true
  channel.pay.mockReset().mockResolvedValue(true)
})

const made: Prepared = { order_id: 7, prepay: 'wx', type: 1 }
const refusal = { code: 0, msg: '已下架', data: null }
/** Each of these names stands for other goods, which can be bought repeatedly. */
const goods = (name: string, find: Look['find'] = async () => 0) => ({
  proof: (): [string, Look] => [`goods ${name}`, { isOneOfMany: true, find }],
})
const wait = () => new Promise(done => setTimeout(done, 5))

test.each<
  [
    what: string,
    order: Reply<Prepared>,
    channel: boolean | undefined,
    arrived: boolean | undefined,
    outcome?: string,
  ]
>([
  ['paid', made, true, true, 'paid'],
  ['called off', made, false, false, 'failed'],
  ['paid, though the channel says no', made, false, true, 'paid'],
  ['refused', refusal, true, false, undefined],
  ['refused, as it was theirs before', refusal, true, true, undefined],
  ['a lost reply to what was done', undefined, false, true, 'paid'],
  ['a lost reply to what was not', undefined, true, false, undefined],
  ['called off, and nobody says whether it is paid', made, false, undefined, 'unanswered'],
  ['the channel does not say', made, undefined, false, 'unanswered'],
])('%s', async (what, reply, isPaid, arrived, outcome) => {
  channel.pay.mockResolvedValue(isPaid)
  let isOrdered = false
  const purchase = usePurchase({
    async order() {
      isOrdered = true
      return reply
    },
    proof: () => [
      what,
      { find: async () => (arrived === undefined ? undefined : Number(arrived && isOrdered)) },
    ],
  })
  expect(await purchase.pay('wxpay')).toBe(outcome === 'paid')
  await wait()
  expect(purchase.outcome.value).toBe(outcome)
  expect(purchase.isReady.value).toBe(true)
})

/** What services have sent as `type`. 1 is to mean that money is due. */
const types = [1, 2, 0, undefined, null, '1', '已下单'] as number[]

test.each<[what: string, way: Way, due: number | undefined, isDue: boolean]>([
  ['costs money', 'wxpay', 3990, true],
  ['always costs money', 'alipay', undefined, true],
  ['costs nothing, or points only', 'wxpay', 0, false],
  ['is paid with coins', 'coins', 3990, false],
])('whatever `type` the service sends for what %s', async (what, way, due, isDue) => {
  channel.pay.mockResolvedValue(false) // they change their mind
  for (const type of types)
    for (const [at, asked] of [['order'], ['prepare'], ['order', 'prepare']].entries()) {
      channel.pay.mockClear()
      let isTheirs = false
      async function answer() {
        if (isTheirs) return { code: 0, msg: '订单已支付', data: null }
        isTheirs = !isDue
        return { ...made, type }
      }
      const purchase = usePurchase({
        ...Object.fromEntries(asked.map(name => [name, answer])),
        due: due === undefined ? undefined : () => due,
        proof: () => [`${what} ${type} ${at}`, { find: async () => Number(isTheirs) }],
      })
      const isPaid = await purchase.pay(way)
      expect([isPaid, channel.pay.mock.calls.length], `${type} of ${asked}`).toEqual([!isDue, Number(isDue)])
      expect(overlays.toast?.text).not.toBe('上次的订单已支付，本次未扣款')
    }
})

test('what costs money by now is paid, and not told as paid, though the page still says that it is free', async () => {
  channel.pay.mockResolvedValue(false)
  const proof = (): [string, Look] => ['no longer free', { find: async () => 0 }]
  expect(await usePurchase({ order: async () => made, due: () => 0, proof }).pay('wxpay')).toBe(false)
  expect(channel.pay).toHaveBeenCalledOnce()
})

test('an order is taken, too, when the service has nothing to say about it', async () => {
  const order = async () => null as unknown as Prepared
  expect(await usePurchase({ order }).pay('coins')).toBe(true)
  expect(await usePurchase({ order, prepare: async () => made }).pay('wxpay')).toBe(true)
})

test('a payment is told when the service has heard of it, or after some seconds', async () => {
  vi.useFakeTimers()
  for (const [heardAfterMs, toldAfterMs] of [
    [2500, 3000],
    [Infinity, 5000],
  ] as const) {
    const start = Date.now()
    const find = async () => Number(Date.now() - start > heardAfterMs)
    const purchase = usePurchase({ order: async () => made, proof: () => [`${heardAfterMs}`, { find }] })
    const paying = purchase.pay('wxpay').then(isPaid => [isPaid, Date.now() - start])
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await paying).toEqual([true, toldAfterMs])
  }
  vi.useRealTimers()
})

/** A course whose price can change. Whoever asks whether it is theirs is told `found`. */
function courseSale(name: string, found: Reply<number>) {
  const sale = { price: 30, orders: 0 }
  const row = {
    order: async () => ({ ...made, prepay: ++sale.orders }),
    shows: () => sale.price,
    proof: (): [string, Look] => [name, { find: async () => found }],
  }
  return { sale, buy: () => usePurchase(row).pay('wxpay') }
}

test('what is paid is not sold again while the service has not heard of it', async () => {
  const { sale, buy } = courseSale('course 8', 0)
  vi.useFakeTimers()
  for (let tries = 0; tries < 2; tries++) {
    const buying = buy()
    await vi.runAllTimersAsync()
    expect(await buying).toBe(true)
  }
  vi.useRealTimers()
  sale.price = 20
  const buying = buy()
  await vi.waitFor(() => expect(overlays.modals[0]?.content).toContain('以免重复支付'))
  overlays.modals[0]!.answer(false)
  expect(await buying).toBe(false)
  expect(sale.orders).toBe(1)
})

test('a channel that can’t be opened says why, and the next tap tries again', async () => {
  channel.pay.mockRejectedValueOnce(new Error('未安装微信'))
  const purchase = usePurchase({ order: async () => made })
  expect(await purchase.pay('wxpay')).toBe(false)
  expect(overlays.toast?.text).toBe('未安装微信')
  await wait()
  expect(await purchase.pay('wxpay')).toBe(true)
})

test('a channel that stays silent keeps nobody from paying once they have left the page', async () => {
  channel.pay.mockReturnValueOnce(new Promise(() => {}))
  page.onUnload.mockImplementationOnce(run => {
    setTimeout(() => {
      page.onTop = false
      run()
    })
  })
  overlays.toast = undefined
  const buy = () =>
    usePurchase({ order: async () => made, proof: () => ['silent', { find: async () => 0 }] }).pay('wxpay')
  expect(await buy()).toBe(false)
  expect(overlays.toast, 'it may be paid: nothing says that it has failed').toBeUndefined()
  page.onTop = true
  vi.useFakeTimers()
  const again = buy()
  await vi.runAllTimersAsync()
  expect(await again).toBe(true)
  vi.useRealTimers()
})

test('an order that may be paid is handed over again, not made anew: also by another page, but not for another price', async () => {
  session.start({ id: 1 })
  let price = 30
  let orders = 0
  const buy = () =>
    usePurchase({
      order: async () => ({ ...made, prepay: ++orders }),
      shows: () => ({ price, from: Math.random() }), // another road to the same
      proof: () => ['course 7', { find: async () => 0 }],
    }).pay('wxpay')
  const handedOver = () => channel.pay.mock.lastCall![0].orderInfo as number
  channel.pay.mockResolvedValue(false)
  await buy()
  await buy()
  expect(handedOver()).toBe(1)
  price = 20
  await buy()
  expect(handedOver()).toBe(2)

  channel.pay.mockRejectedValueOnce(new Error('订单已关闭'))
  await buy()
  await buy()
  expect(handedOver(), 'the channel takes no money for the second').toBe(3)

  // The channel doesn't say how the third has ended: another one could be paid, too.
  channel.pay.mockResolvedValue(undefined)
  await buy()
  price = 10
  for (const [goesOn, paysFor] of [
    [false, 3],
    [true, 4],
  ] as const) {
    const buying = buy()
    await vi.waitFor(() => expect(overlays.modals[0]?.content).toContain('以免重复支付'))
    overlays.modals[0]!.answer(goesOn)
    await buying
    expect(handedOver()).toBe(paysFor)
  }
})

test('what is paid after the person has left the page is told all the same', async () => {
  let answer!: (isPaid: boolean) => void
  channel.pay.mockReturnValueOnce(new Promise(done => (answer = done)))
  page.onUnload.mockImplementationOnce(run => {
    setTimeout(() => {
      page.onTop = false
      run()
    })
  })
  const paid = vi.fn()
  expect(await usePurchase({ order: async () => made, paid }).pay('wxpay', undefined)).toBe(false)
  expect(paid).not.toHaveBeenCalled()
  answer(true)
  await wait()
  expect(paid).toHaveBeenCalledOnce()
  expect(overlays.toast?.text).toBe('订单支付成功')
})

test('something else that is chosen after a lost reply is not told as bought', async () => {
  session.start({ id: 1 })
  const find = vi
    .fn<() => Promise<Reply<number>>>()
    .mockResolvedValueOnce(undefined)
    .mockResolvedValueOnce(undefined)
    .mockResolvedValue(1)
  const order = vi.fn(async () => undefined)
  const purchase = usePurchase<string>({
    ...{ told: 'toast', order, proof: () => ['card', { find }] },
    paid: () => toast('购买成功'),
  })
  expect(await purchase.pay('wxpay', '季卡')).toBe(false)
  expect(await purchase.pay('wxpay', '年卡')).toBe(true)
  expect([order.mock.calls.length, overlays.toast?.text]).toEqual([1, '上次的订单已支付，本次未扣款'])
})

test('one tap makes one order, and the same one is paid after a lost reply and a failure', async () => {
  channel.pay.mockResolvedValueOnce(false)
  const order = vi.fn(async () => ({ order_id: 7, type: 1 }))
  const prepare = vi.fn<() => Promise<Reply<Prepared>>>(async () => ({ prepay: 'wx' }))
  prepare.mockResolvedValueOnce(undefined)
  const purchase = usePurchase({ order, prepare, ...goods('a') })
  const [first, second] = [purchase.pay('wxpay'), purchase.pay('wxpay')]
  expect([await first, await second]).toEqual([false, undefined])
  expect(await purchase.pay('wxpay')).toBe(false)
  expect(await purchase.pay('wxpay')).toBeUndefined() // the result is still on its way
  await wait()
  expect(await purchase.pay('alipay')).toBe(true)
  expect(order).toHaveBeenCalledOnce()
  expect(prepare).toHaveBeenLastCalledWith(7, 'alipay', undefined)
})

test('while nobody knows whether one channel has taken the money, another one takes it only after a question', async () => {
  const order = vi.fn(async () => ({ order_id: 7, type: 1 }))
  const purchase = usePurchase({ order, prepare: async () => ({ prepay: 'wx' }), ...goods('c') })
  channel.pay.mockResolvedValueOnce(undefined)
  await purchase.pay('wxpay')
  await wait()
  for (const goesOn of [false, true]) {
    const buying = purchase.pay('alipay')
    await vi.waitFor(() => expect(overlays.modals).toHaveLength(1))
    overlays.modals[0]!.answer(goesOn)
    expect(await buying).toBe(goesOn)
  }
  expect([channel.pay.mock.calls.length, order.mock.calls.length]).toEqual([2, 1])
})

test('an order that is to go elsewhere by now, or costs something else, is made anew', async () => {
  let address = '文三路'
  const order = vi.fn(async () => ({ order_id: 7, type: 1 }))
  const prepare = vi.fn<() => Promise<Reply<Prepared>>>(async () => undefined)
  const purchase = usePurchase({ order, prepare, shows: () => address, ...goods('b') })
  for (address of ['文三路', '文三路', '文二路']) await purchase.pay('wxpay')
  expect(order).toHaveBeenCalledTimes(2)
})

test.each<[what: string, isPaid: Reply<number>, orders: number, told: boolean]>([
  ['is made anew', 0, 2, true],
  ['is paid after all', 7, 1, true],
])('a kept order that is refused %s', async (what, isPaid, orders, told) => {
  const find = vi.fn<() => Promise<Reply<number>>>(async () => 0)
  channel.pay.mockResolvedValueOnce(false)
  const order = vi.fn(async () => ({ order_id: 7, type: 1 }))
  const prepare = vi.fn<() => Promise<Reply<Prepared>>>(async () => ({ prepay: 'wx' }))
  const purchase = usePurchase({ order, prepare, ...goods(what, find) })
  await purchase.pay('wxpay')
  await wait()
  prepare.mockResolvedValueOnce(refusal)
  // It is paid while the app is about to pay.
  find.mockResolvedValueOnce(0).mockResolvedValueOnce(undefined).mockResolvedValueOnce(isPaid)
  expect(await purchase.pay('wxpay')).toBe(told)
  expect(order).toHaveBeenCalledTimes(orders)
})

test.each([refusal, undefined])(
  'a service that does not say whether something is bought (%o) has its order paid again, and another one after a question',
  async unsaid => {
    const { sale, buy } = courseSale(`course ${String(unsaid)}`, unsaid)
    channel.pay.mockResolvedValue(false)
    await buy()
    await buy()
    expect([channel.pay.mock.calls.length, sale.orders]).toEqual([2, 1])
    sale.price = 20
    const buying = buy()
    await vi.waitFor(() => expect(overlays.modals).toHaveLength(1))
    overlays.modals[0]!.answer(true)
    await buying
    expect(sale.orders).toBe(2)
  },
)

test('nobody is asked to pay on another page, or a price that they have not seen', async () => {
  const price = { isSure: ref(false), isLoading: ref(false), askAgain: vi.fn() } as unknown as Price
  const order = vi.fn(async () => {
    page.onTop = false
    return made
  })
  const purchase = usePurchase({ price, order })
  await purchase.pay('wxpay')
  expect([order.mock.calls.length, vi.mocked(price.askAgain).mock.calls.length]).toEqual([0, 1])
  Object.assign(price.isSure, { value: true })
  expect(await purchase.pay('wxpay')).toBe(false)
  expect(order).toHaveBeenCalledOnce()
  expect(channel.pay).not.toHaveBeenCalled()
})

test('nobody pays for, or hears of, what the person before them has ordered', async () => {
  const order = async () => {
    session.start({ id: 2 })
    return made
  }
  const prepare = vi.fn(async () => made)
  session.start({ id: 1 })
  expect(await usePurchase({ order, prepare }).pay('wxpay')).toBe(false)
  session.start({ id: 1 })
  const withCoins = usePurchase({ order })
  expect(await withCoins.pay('coins')).toBe(false)
  await wait()
  expect([prepare.mock.calls.length, withCoins.outcome.value]).toEqual([0, undefined])
})
