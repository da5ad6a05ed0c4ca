import { expect, test } from 'vitest'
import type { PaymentMethods } from '../types'
import { methodsOn } from './usePayMethods'

const reply = {
  android_payment: [1, 2].map(type => ({ type, name: '' })),
  ios_payment: [3, 2, 1].map(type => ({ type, name: '' })),
  android_default_payment: 2,
  ios_default_payment: 3,
} as PaymentMethods

test.each<
  [platform: 'android' | 'ios', takesCoins: boolean, reply: Partial<PaymentMethods>, number[], usual?: number]
>([
  ['android', true, reply, [1, 2], 2],
  ['ios', true, reply, [3, 2, 1], 3],
  ['ios', false, reply, [2, 1], 2],
  ['ios', false, { ...reply, ios_default_payment: 1 }, [2, 1], 1],
  ['android', true, { ...reply, android_default_payment: 4 }, [1, 2]],
  ['android', true, {}, []],
])('on %s, with coins: %s', (platform, takesCoins, given, types, usual) => {
  const offered = methodsOn(platform, takesCoins, given)
  expect([offered.methods.map(({ type }) => type), offered.usual?.type]).toEqual([types, usual])
})
