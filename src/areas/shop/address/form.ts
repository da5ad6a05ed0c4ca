import { toast } from '@/phone/overlays'
import { checkForm, filledRule } from '@/ui/form/formCheck'
import { formFor, type Form } from '@/ui/form/formFor'
import { mobilePattern } from '@/utils/checks'
import { fields, keep, type Written } from './addresses'
import type { FormSettings } from './addressPages'

type AddressForm = Form<keyof Written>

/** The form for the address with this `id`, or for a new one. */
export const addressForm = (id?: number) => formFor(`address ${id ?? ''}`, fields)

/** Fills the form with a saved address, unless a change is just being sent. */
export function fill({ isSending, filled }: AddressForm, address: Partial<Written>): void {
  if (!isSending) for (const name of fields) filled[name] = address[name] ?? ''
}

const rules = [
  filledRule('name', '请填写姓名'),
  { ...filledRule('mobile', '请填写正确的手机号'), pattern: mobilePattern },
  filledRule('province', '请选择地区'),
  filledRule('address', '请填写详细地址'),
]

/** Saves the address, and answers whether that has worked. */
export async function save(form: AddressForm, { checks, done }: FormSettings, held?: { id: number }) {
  if (checks && !checkForm(form.filled, rules)) return false
  return form.send(async filled => {
    const written = { ...filled, name: filled.name.trim(), address: filled.address.trim() }
    const isKept = await keep({ ...held, ...written })
    if (isKept) toast(done[held ? 1 : 0])
    return isKept
  })
}
