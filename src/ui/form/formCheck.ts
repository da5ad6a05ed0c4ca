import { toast } from '@/phone/overlays'
import { mobilePattern } from '@/utils/checks'

/** What one field of a form must hold, and what the person is told when it is empty or wrong. */
export interface FormRule {
  name: string
  pattern: RegExp
  emptyErr: string
  errorMsg: string
}

export const accountRule: FormRule = {
  name: 'account',
  pattern: mobilePattern,
  emptyErr: '请输入手机号',
  errorMsg: '请输入正确手机号',
}

export const passwordRule: FormRule = {
  name: 'pass',
  pattern: /^.{6,16}$/,
  emptyErr: '请输入密码',
  errorMsg: '密码位数应为6-16个字符',
}

export const codeRule: FormRule = {
  name: 'code',
  pattern: /^.{4,6}$/,
  emptyErr: '请输入验证码',
  errorMsg: '验证码错误',
}

/** A new account needs the whole code. */
export const fullCodeRule: FormRule = { ...codeRule, pattern: /^.{6}$/ }

/** Checks the fields in the order of the rules, and tells the person what is wrong first. */
export function checkForm(fields: Record<string, string>, rules: readonly FormRule[]): boolean {
  const broken = rules.find(({ name, pattern }) => !pattern.test(fields[name]!))
  if (broken) toast(fields[broken.name] ? broken.errorMsg : broken.emptyErr)
  return !broken
}
