import { api, cm } from '@/request'
import type { LoginUser } from '@/store/session'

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

export const chooseSubject = (id: number | undefined) => cm(api.indexBasicAction, { id }, post)

export const deleteAccount = (id: LoginUser['id'] | undefined) =>
  cm(api.centerLogout, { id }, { ...post, showLoading: true })

export const askMessagingSign = () =>
  cm<{ info: { id: number | string; sign: string } }>(api.imLogin, {}, { ...post, isIm: true })
