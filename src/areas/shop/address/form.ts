import { toast } from '@/phone/overlays'
import { formFor, type Form } from '@/ui/form/formFor'
import { isPhone } from '@/utils/checks'
import { fields, keep, type Written } from './book'
import type { BookForm } from './bookPages'

type AddressForm = Form<keyof Written>

/** The form for the address with this `id`, or for a new one. */
export const addressForm = (id?: number) => formFor(`address ${id ?? ''}`, fields)

/** Fills the form from the book, unless a change is just being sent. */
export function fill({ isSending, filled }: AddressForm, address: Partial<Written>): void {
  if (!isSending) for (const name of fields) filled[name] = address[name] ?? ''
}

function problem({ name, mobile, province, address }: Written): string | undefined {
  if (!name) return '请填写姓名'
  if (!isPhone(mobile)) return '请填写正确的手机号'
  if (!province) return '请选择地区'
  return address ? undefined : '请填写详细地址'
}

/** Saves the form in the book, and answers whether that has worked. */
export const save = (form: AddressForm, { checks, done }: BookForm, held?: { id: number }) =>
  form.send(async filled => {
    const written = { ...filled, name: filled.name.trim(), address: filled.address.trim() }
    const wrong = checks && problem(written)
    const isKept = !wrong && (await keep({ ...held, ...written }))
    if (wrong || isKept) toast(wrong || done[held ? 1 : 0])
    return isKept
  })
