import { expect, test, vi } from 'vitest'
import { keepApp } from './keptApp'

test('what the phone could not keep on the first visit is kept when the network is back', async () => {
  const update = vi.fn(async () => {})
  const register = vi.fn().mockRejectedValueOnce(new TypeError('no network')).mockResolvedValue({ update })
  vi.stubGlobal('navigator', { serviceWorker: { register } })
  await keepApp()
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(update).toHaveBeenCalledOnce())
})
