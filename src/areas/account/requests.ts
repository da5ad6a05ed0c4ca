import { api, cm } from '@/request'
import type { LoginUser } from '@/store/session'
import type { AdvertItem, CodeRecords, DeviceBinding, ReadFlags, RedeemResult, UserProfile } from './types'

const post = { type: 'post' }
const postAndWait = { ...post, showLoading: true, loadingTitle: '请稍后' }

/** A sign-in gives the user. What the service has to say against it may also come as a success without one. */
export type SignInReply = { info?: LoginUser; msg?: string } | null

export const sendSms = (mobile: string) => cm(api.authorizeSmsAction, { mobile }, post)

export const signIn = (form: {
  mobile: string
  password: string
  uuid: string
  device_name: string
  type: string
}) => cm<SignInReply>(api.authorizeMobile2, form, postAndWait)

export const register = (form: {
  mobile: string
  code: string
  password: string
  uuid: string
  ex_code: string
}) => cm<SignInReply>(api.authorizeMobile2, form, postAndWait)

/** Signs a WeChat user in, who has no account yet, by a phone number. */
export const bindWechat = (form: { mobile: string; code: string; lid: string }) =>
  cm<{ info: LoginUser }>(api.wechatMobile, form, post)

export const bindMobile = (form: { mobile: string; code: string }) => cm(api.centerMobile, form, post)

type Objection = { msg?: string } | null

export const changePassword = (form: { password: string; code: string }) =>
  cm<Objection>(api.centerPassword, form, post)

export const resetPassword = (form: { password: string; code: string; mobile: string }) =>
  cm<Objection>(api.mobileCenterChangePassword, form, post)

export const deleteAccount = (id: LoginUser['id'] | undefined) =>
  cm(api.centerLogout, { id }, { ...post, showLoading: true })

export const loadProfile = () => cm<{ info?: UserProfile }>(api.centerIndex)

export const saveProfile = (form: { nickname: string; avatar: string }) => cm(api.centerEdit, form, post)

/** Gives an account its first phone number. */
export const addMobile = (mobile: string) => cm<{ info: LoginUser }>(api.memberBind_mobile, { mobile }, post)

export const loadReadFlags = () => cm<{ list: ReadFlags }>(api.readRead, { type: '1,2,3' }, post)

export const loadAdverts = () => cm<{ list: AdvertItem[] }>(api.advertisementAdvert, { from: 3 })

/** Of the coin wallet, only the balance is shown here. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)

export const loadDeviceBinding = () => cm<DeviceBinding>(api.centerEquipUnbind)

export const askToUnbind = () => cm(api.equipUnbind, {}, post)

export const sendFeedback = (form: { content: string; mobile: string; images: string }) =>
  cm(api.centerFeedback, form, { ...post, showLoading: true })

export const loadCodeRecords = () => cm<CodeRecords>(api.centerCode_use_record_v2, { page: 1 })

export const redeemCode = (form: { ex_code: string; order_no: string }) =>
  cm<RedeemResult>(api.center_use_code, { ...form, ver: 1 }, post)
