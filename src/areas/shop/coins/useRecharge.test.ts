import { expect, test, vi } from 'vitest'
import { applePurchases, type IapTransaction } from '@/phone/outside/applePurchases'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'

const requests = vi.hoisted(() => ({ recoverPurchase: vi.fn(), creditPurchase: vi.fn() }))
vi.mock('../requests', () => requests)
vi.mock('@/phone/device', () => ({ device: { platform: 'ios' } }))
vi.mock('@/phone/pages', () => ({ usePage: () => ({ onTop: true }) }))

test('what was paid for waits until the service has credited it to whoever has paid; what was not is put away', async () => {
  const purchases = [
    ['1', 'paid'],
    ['2', 'cancelled'],
    ['1', 'refused'],
    ['1', 'lost'],
    ['1', 'of somebody else'],
  ].map(([transactionState, transactionIdentifier]) => {
    return { transactionState, transactionIdentifier, payment: { username: transactionIdentifier } }
  })
  storage.set('appStoreQueue', purchases)
  storage.set('coinBuyers', { 'of somebody else': 2 })
  session.start({ id: 1 })
  const replies: Record<string, unknown> = { paid: null, refused: { code: 0, msg: '', requestFail: true } }
  requests.recoverPurchase.mockImplementation(async (purchase: IapTransaction) => {
    return replies[purchase.transactionIdentifier]
  })

  const credited = vi.fn()
  const { unfinished } = applePurchases
  vi.spyOn(applePurchases, 'unfinished').mockImplementation(async () => {
    return [...(await unfinished()), ...(await unfinished())] // the App Store may tell of one several times
  })
  const { useRecharge } = await import('./useRecharge')
  const { restore } = useRecharge(credited)
  await restore()
  expect(requests.recoverPurchase).toHaveBeenCalledTimes(3)
  expect(credited).toHaveBeenCalledTimes(1)
  expect(storage.get('appStoreQueue')).toEqual(purchases.slice(2))

  vi.setSystemTime(Date.now() + 25 * 3_600_000)
  await restore()
  expect(storage.get('appStoreQueue'), 'what is refused for good').toEqual(purchases.slice(3))
  vi.useRealTimers()
})
