import { expect, test } from 'vitest'
import { isMockExamSite, outcomeText, readPurchase } from './site'

const site = 'https://exam.example.com/mock_mobile/'

test.each([
  [`${site}#/?token=7&sBarH=24`, true],
  ['https://exam.example.com/mock_h5/#/?token=7', false],
  [`https://evil.example.com/?from=${site}`, false],
  [`https://evil.example.com/#${site}`, false],
  ['https://exam.example.com/mock_mobile/../pay/', false],
  ['https://exam.example.com.evil.example/mock_mobile/', false],
  ['javascript:alert(1)', false],
  [undefined, false],
])('%s is the site: %s', (address, expected) => {
  expect(isMockExamSite(address, site)).toBe(expected)
})

test('only a purchase is paid for, and the site is told which one', () => {
  const message = (title: string, data: string) => [{ msg: { title, data } }]
  const purchase = readPurchase(message('购买', '{"prepay":"wx","id":57}'))!
  expect(purchase).toEqual({ prepay: 'wx', id: 57 })
  expect([true, false].map(isPaid => outcomeText(isPaid, purchase))).toEqual(['支付成功｜57', '支付失败｜57'])
  for (const posted of [message('分享', '{"prepay":"wx","id":57}'), message('购买', 'x'), [], {}, null])
    expect(readPurchase(posted)).toBeUndefined()
})
