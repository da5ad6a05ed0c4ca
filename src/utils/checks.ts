import { toast } from '@/phone/overlays'

/** Eleven digits of a mobile number. */
export const mobilePattern = /^1[3-9]\d{9}$/

export const isPhone = (text: string): boolean => mobilePattern.test(text)

/** The same check for a form: a wrong number is told to the person. */
export function testPhone(text: string): boolean {
  if (!isPhone(text)) toast('请输入正确手机号')
  return isPhone(text)
}
