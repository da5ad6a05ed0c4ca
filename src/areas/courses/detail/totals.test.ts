import { expect, test } from 'vitest'
import { totalsOf } from './totals'

const course = { price: '99.00', original_price: '199.00' }

test('an order costs what is ticked, reckoned in hundredths', () => {
  const addOns = [
    { price: '10.10', original_price: '20.00' },
    { price: '5.20', original_price: '8.00' },
  ]
  expect(totalsOf([course, ...addOns], 'exact')).toEqual({
    count: 3,
    price: '114.30',
    original: '227.00',
    saved: '112.70',
  })
  expect(totalsOf([course], 'short')).toMatchObject({ price: '99', original: '199' })
  expect(totalsOf([{ price: '99.00', original_price: '99.00' }], 'short').saved).toBeUndefined()
})
