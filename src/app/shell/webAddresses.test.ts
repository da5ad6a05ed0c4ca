import { expect, test } from 'vitest'
import { ownWebAddress, plainWebAddress } from './webAddresses'

test('an encoded address is read once and wins over a ready one', () => {
  const item = encodeURIComponent('https://a.cn/x?n=100%25')
  expect(plainWebAddress({ item, urls: 'https://b.cn' })).toBe('https://a.cn/x?n=100%25&left=applet')
  expect(plainWebAddress({ item: 'https://a.cn/100%', type: '1' })).toBe('https://a.cn/100%?left=applet')
  expect(plainWebAddress({ urls: 'https://b.cn/%41' })).toBe('https://b.cn/%41')
})

test('the token goes to the own web pages and to nobody else', () => {
  const told = (urls: string, token?: string) => ownWebAddress(urls, token, ['https://web.own.cn'])
  expect(told('https://web.own.cn/a', 'T')).toBe('https://web.own.cn/a?code=kvpoT')
  expect(told('https://web.own.cn/a?b=1', 'T')).toBe('https://web.own.cn/a?b=1&code=kvpoT')
  expect(told('https://web.own.cn/a')).toBe('https://web.own.cn/a')
  for (const other of [
    'https://web.own.cn.evil.cn/',
    'https://web.own.cn@evil.cn/',
    'https://evil.cn/?https://web.own.cn',
    'http://web.own.cn/',
    'no address',
  ])
    expect(told(other, 'T')).toBe(other)
})
