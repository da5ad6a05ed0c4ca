import { beforeEach, expect, test } from 'vitest'
import { overlays } from '@/phone/overlays'
import { accountRule, checkForm, codeRule, fullCodeRule, passwordRule } from './formCheck'

beforeEach(() => (overlays.toast = undefined))

const good = { account: '16600000001', code: '123456', pass: '123456' }
const registration = [accountRule, fullCodeRule, passwordRule]

test.each([
  [{ account: '', code: '', pass: '' }, '请输入手机号'],
  [{ account: '1380000000' }, '请输入正确手机号'],
  [{ code: '', pass: '12345' }, '请输入验证码'],
  [{ code: '12345' }, '验证码错误'],
  [{ pass: '' }, '请输入密码'],
  [{ pass: '12345' }, '密码位数应为6-16个字符'],
  [{ pass: 'seventeen letters' }, '密码位数应为6-16个字符'],
  [{ pass: 'sixteen letters!' }, undefined],
])('of a registration with %o the first fault is told: %s', (fields, message) => {
  expect(checkForm({ ...good, ...fields }, registration)).toBe(!message)
  expect(overlays.toast?.text).toBe(message)
})

test('where an account exists, codes of four to six digits are sent', () => {
  const lengths = ['123', '1234', '12345', '123456', '1234567']
  expect(lengths.filter(code => checkForm({ code }, [codeRule]))).toEqual(['1234', '12345', '123456'])
})
