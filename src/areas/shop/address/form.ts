import { toast } from '@/phone/overlays'
import { formFor, type Form } from '@/ui/form/formFor'
import { isPhone } from '@/utils/checks'
import { fields, keep, type Written } from './addresses'
import type { FormSettings } from './addressPages'

type AddressForm = Form<keyof Written>

/** The form for the address with this `id`, or for a new one. */
export const addressForm = (id?: number) => formFor(`address ${id ?? ''}`, fields)

/** Fills the form with a saved address, unless a change is just being sent. */
export function fill({ isSending, filled }: AddressForm, address: Partial<Written>): void {
  if (!isSending) for (const name of fields) filled[name] = address[name] ?? ''
}

function problem({ name, mobile, province, address }: Written): string | undefined {
  if (!name) return '请填写姓名'
  if (!isPhone(mobile)) return '请填写正确的手机号'
  if (!province) return '请选择地区'
  return address ? undefined : '请填写详细地址'
}

/** Saves the address, and answers whether that has worked. */
export const save = (form: AddressForm, { checks, done }: FormSettings, held?: { id: number }) =>
  form.send(async filled => {
    const written = { ...filled, name: filled.name.trim(), address: filled.address.trim() }
    const wrong = checks && problem(written)
    const isKept = !wrong && (await keep({ ...held, ...written }))
    if (wrong || isKept) toast(wrong || done[held ? 1 : 0])
    return isKept
  })
