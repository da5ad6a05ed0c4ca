import { expect, test, vi } from 'vitest'

const startApp = async () => {
  vi.resetModules()
  const { applePurchases } = await import('.')
  const { overlays } = await import('../../overlays')
  return { applePurchases, pick: (choice: number) => overlays.sheet!.pick(choice) }
}

test('what was paid for waits until it is finished, also when the app was killed', async () => {
  const first = await startApp()
  const paid = first.applePurchases.purchase('coins.6', 'ORDERID1')
  first.pick(0)
  const refused = first.applePurchases.purchase('coins.30', 'ORDERID2')
  first.pick(-1)
  await expect(refused).rejects.toThrow()

  const { applePurchases } = await startApp()
  expect(await applePurchases.unfinished()).toEqual([await paid])
  expect(await paid).toMatchObject({ payment: { productid: 'coins.6' }, transactionState: '1' })
  await applePurchases.finish(await paid)
  expect(await (await startApp()).applePurchases.unfinished()).toEqual([])
})
