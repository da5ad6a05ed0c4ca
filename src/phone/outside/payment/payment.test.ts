import { expect, test, vi } from 'vitest'
import { app } from '../../../../service'
import { orders, place } from '../../../../service/areas/shop/orders'
import { prepay } from '../../../../service/areas/shop/payment'
import { worldOf } from '../../../../service/core'
import * as network from '../../network'
import { overlays } from '../../overlays'
import { payment } from '.'

vi.spyOn(network, 'send').mockImplementation(async ({ url, ...request }) => {
  const reply = await app.request(url, request)
  return { status: reply.status, text: () => reply.text(), blob: () => reply.blob() }
})

const world = worldOf({ req: { raw: { headers: new Headers() } } } as never)

test('an order is paid once, when the person pays and the service has heard of it', async () => {
  const line = { kind: 'product', id: 301, title: '护考冲刺书', cover_img: '', price: 990, num: 1 } as const
  const orderInfo = prepay(place(world, { lines: [line], total: 990, freight: 0, due: 990 }))
  const status = () => orders(world)[0]!.status
  const pay = async (choice: number) => {
    const outcome = payment.pay({ provider: 'wxpay', orderInfo })
    await vi.waitFor(() => expect(overlays.sheet?.title).toContain('护考冲刺书 ￥9.90'))
    overlays.sheet!.pick(choice)
    return outcome
  }
  expect([await pay(-1), await pay(1)]).toEqual([false, false])
  expect(status()).toBe(0)

  expect(await pay(0)).toBe(true)
  expect(status()).toBe(1)
  overlays.sheet = undefined
  expect(await payment.pay({ provider: 'wxpay', orderInfo })).toBe(true)
  expect(overlays.sheet).toBeUndefined()
})

test.each(['production', 'staging'])('a build for phones plays no payments: %s', async mode => {
  vi.stubEnv('DEV', false)
  vi.stubEnv('MODE', mode)
  vi.resetModules()
  const parts = [
    [(await import('.')).payment, (await import('./standIn')).paymentStandIn],
    [
      (await import('../applePurchases')).applePurchases,
      (await import('../applePurchases/standIn')).purchasesStandIn,
    ],
  ]
  for (const [used, standIn] of parts) expect(used).not.toBe(standIn)
  vi.unstubAllEnvs()
})
