import { toast } from '@/phone/overlays'

/** Eleven digits of a mobile number. */
export function isPhone(text: string): boolean {
  return /^1[345789]\d{9}$/.test(text)
}

/** The same check for a form: a wrong number is told to the person. */
export function testPhone(text: string): boolean {
  if (!isPhone(text)) toast('请输入正确手机号')
  return isPhone(text)
}
