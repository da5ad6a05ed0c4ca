import { focusField } from '@/phone/focus'
import { toast } from '@/phone/overlays'
import { mobilePattern } from '@/utils/checks'

/** The rule for a field of a form, with the toasts for an empty and for a wrong one. */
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

/** For new accounts, which need all six characters. */
export const fullCodeRule: FormRule = { ...codeRule, pattern: /^.{6}$/ }

/** A phone number of any kind, as long as a mobile one. */
export const contactRule: FormRule = {
  name: 'mobile',
  pattern: /^.{11}$/,
  emptyErr: '请输入联系电话',
  errorMsg: '请输入正确格式的联系电话',
}

export const filledRule = (name: string, emptyErr: string): FormRule => ({
  name,
  pattern: /\S/,
  emptyErr,
  errorMsg: emptyErr,
})

/** Says what is missing or wrong in the field with this `name`, and leads there. */
export function askFor(name: string, text: string, ms?: number): void {
  focusField(name)
  toast(text, ms)
}

/** Checks the fields in the order of the rules, and asks for the first one that is wrong. */
export function checkForm(fields: Record<string, string>, rules: readonly FormRule[], ms?: number): boolean {
  const broken = rules.find(({ name, pattern }) => !pattern.test(fields[name]!))
  if (broken) askFor(broken.name, fields[broken.name] ? broken.errorMsg : broken.emptyErr, ms)
  return !broken
}
