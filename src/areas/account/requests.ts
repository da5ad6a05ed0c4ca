import { device } from '@/phone/device'
import { api, cm, failed, post, quietly, type Reply } from '@/request'
import { deviceIdentity } from '@/store/deviceIdentity'
import { isThere, oneMore } from '@/store/sendOnce'
import type { LoginUser } from '@/store/session'
import type { AdvertItem, CodeRecords, DeviceBinding, ReadFlags, RedeemResult, UserProfile } from './types'

/** The service may also refuse by a success without a user. Then `msg` has the reason. */
export type SignInReply = { info?: LoginUser; msg?: string } | null

export const signIn = (form: {
  mobile: string
  password: string
  uuid: string
  device_name: string
  type: string
}) => post<SignInReply>(api.authorizeMobile2, form)

export const register = (form: {
  mobile: string
  code: string
  password: string
  uuid: string
  ex_code: string
}) => post<SignInReply>(api.authorizeMobile2, form)

/** Signs in a WeChat user who has no account yet. It gets this phone number. */
export const bindWechat = (form: { mobile: string; code: string; lid: string }) =>
  post<SignInReply>(api.wechatMobile, form)

export const bindMobile = (form: { mobile: string; code: string }) => post(api.centerMobile, form)

type Objection = { msg?: string } | null

export const changePassword = (form: { password: string; code: string }) =>
  post<Objection>(api.centerPassword, form)

export const resetPassword = (form: { password: string; code: string; mobile: string }) =>
  post<Objection>(api.mobileCenterChangePassword, form)

/** Whether a new password counts by now, when the reply to its change was lost: only a sign-in tells. */
export async function signsIn(form: { mobile: string; password: string }): Promise<boolean> {
  const reply = await post<SignInReply>(
    api.authorizeMobile2,
    { ...form, ...deviceIdentity(), type: device.platform },
    quietly,
  )
  return !failed(reply) && Boolean(reply?.info)
}

export const deleteAccount = (id: LoginUser['id'] | undefined) => post(api.centerLogout, { id })

export const loadProfile = () => cm<{ info?: UserProfile }>(api.centerIndex)

/** For `sendOnce`: whether the account has this number by now. */
export const hasMobile = (mobile: string) => isThere(loadProfile, ({ info }) => info?.mobile_full === mobile)

export const saveProfile = (form: { nickname: string; avatar: string }) => post(api.centerEdit, form)

/** Gives an account its first phone number. */
export const addMobile = (mobile: string) =>
  post<{ info?: LoginUser | null } | null>(api.memberBind_mobile, { mobile })

export const loadReadFlags = () => post<{ list: ReadFlags }>(api.readRead, { type: '1,2,3' }, quietly)

export const loadAdverts = () =>
  cm<{ list?: AdvertItem[] } | null>(api.advertisementAdvert, { from: 3 }, quietly)

export const loadDeviceBinding = () => cm<DeviceBinding>(api.centerEquipUnbind, {}, quietly)

export const askToUnbind = () => post(api.equipUnbind)

export const sendFeedback = (form: { content: string; mobile: string; images: string }) =>
  post(api.centerFeedback, form)

export async function loadCodeRecords(): Promise<Reply<CodeRecords>> {
  const reply = await cm<CodeRecords>(api.centerCode_use_record_v2, { page: 1 })
  return failed(reply) ? reply : { ...reply, list: reply.list ?? [] } // somebody's first code finds none
}

export const redeemCode = (form: { ex_code: string; order_no: string }) =>
  post<RedeemResult>(api.center_use_code, { ...form, ver: 1 })

/** For `sendOnce`. Records don't name their code: only their number tells of a new one, so all are asked for. */
export const redeemedCodes = oneMore(
  () => cm<CodeRecords>(api.centerCode_use_record_v2, { page: 1, limit: 1000 }, quietly),
  ({ list }) => list.length,
)
