import { expect, test } from 'vitest'
import { isPhone } from './checks'
import { formatS, getMyDate, lengthText, returnDiyDate, timeFormat } from './dates'
import { figures } from './figures'
import { fixed, fixedAdd, fixedDecrease, fixedDivide, fixedMultiply } from './money'

const seconds = (text: string) => new Date(text).getTime() / 1000

test('dates are written in local time, from seconds or milliseconds', () => {
  const time = seconds('2026-03-04T05:06:07')
  expect(timeFormat(time)).toBe('2026-03-04 05:06:07')
  expect(timeFormat(String(time), 'yyyy/MM/dd')).toBe('2026/03/04')
  expect([getMyDate(time), getMyDate(time * 1000, true)]).toEqual(['2026-03-04 05:06', '2026-03-04 05:06:07'])
})

test.each([
  ['2026-03-17T00:01:00', '00:01'],
  ['2026-03-18T09:00:00', '09:00'], // the service's clock may be ahead
  ['2026-03-16T23:59:59', '昨天 23:59'],
  ['2026-03-15T00:00:00', '前天 00:00'],
  ['2026-03-14T08:05:00', '03-14 08:05'],
])('a message of %s, read on 17 March, is dated %s', (said, shown) => {
  expect(returnDiyDate(seconds(said), '2026-03-17')).toBe(shown)
})

test.each([
  [0, '00:00:00'],
  [59, '00:00:59'],
  [3725, '01:02:05'],
  [360_000, '100:00:00'],
])('%i seconds are %s', (duration, shown) => {
  expect(formatS(duration)).toBe(shown)
})

test('a length of time in words leaves out minutes that are none', () => {
  expect([0, 59, 60, 754].map(lengthText)).toEqual(['0秒', '59秒', '1分0秒', '12分34秒'])
})

test('money is exact to the hundredth and rounds halves away from zero', () => {
  expect([fixedAdd('0.1', '0.2'), fixedAdd(19.9, 0.1, 0)]).toEqual(['0.30', '20'])
  expect([fixedMultiply('12.50', 3), fixedDivide(85, 10, 1)]).toEqual(['37.50', '8.5'])
  expect(fixedDecrease(10, 10.001)).toBe('-0.00')
  expect([fixed(2.5, 0), fixed(0.125), fixed(1.005)]).toEqual(['3', '0.13', '1.00'])
  expect([fixed(null), fixed(''), fixed(undefined)]).toEqual(['0.00', '0.00', 'NaN'])
})

test('a mobile number has eleven digits and a known beginning', () => {
  const texts = ['13800000001', '16800000001', '12800000001', '1380000000', '1380000000a', ' 13800000001']
  expect(texts.filter(isPhone)).toEqual(['13800000001', '16800000001'])
})

test('figures that the service does not have are 0', () => {
  expect(figures`做题数：${null}/${12}，${undefined}%`).toBe('做题数：0/12，0%')
})
