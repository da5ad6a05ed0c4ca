import { expect, test } from 'vitest'
import { piecesOf } from './textPieces'

const named = (text: string, findsPeople?: boolean) =>
  piecesOf(text, findsPeople)
    .map(({ text, link, person, isLiveSite }) =>
      link || person || isLiveSite ? `[${link ?? person ?? 'live'}]` : text,
    )
    .join('')

test.each([
  ['看 https://a.test/x?b=1&c=2 和www.b.test/y', '看 [https://a.test/x?b=1&c=2] 和[https://www.b.test/y]'],
  ['https://a.test，https://a.test/1。好的OK', '[https://a.test]，[https://a.test/1]。好的OK'],
  ['javascript:alert(1) <b>粗</b>', 'javascript:alert(1) <b>粗</b>'],
  ['', ''],
])('addresses are found where they stand: %j', (text, expected) => {
  expect(named(text)).toBe(expected)
  expect(
    piecesOf(text)
      .map(piece => piece.text)
      .join(''),
  ).toBe(text)
})

test('a person is named by "toid=", unless there is an address', () => {
  expect(named('学员(toid=123)投诉类型：其他', true)).toBe('[123]')
  expect(named('学员toid=45投诉类型：其他', true)).toBe('[45]')
  expect(named('学员toid=45', false)).toBe('学员toid=45')
  expect(named('toid 是什么', true)).toBe('toid 是什么')
  expect(named('toid=45 www.a.test', true)).toBe('toid=45 [https://www.a.test]')
})

test('the live site is found each time it is named', () => {
  expect(named(`到${location.host}上课，${location.host}`)).toBe('到[live]上课，[live]')
})
