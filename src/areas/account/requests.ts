import { api, cm } from '@/request'
import type { LoginUser } from '@/store/session'
import type { AdvertItem, CodeRecords, DeviceBinding, ReadFlags, RedeemResult, UserProfile } from './types'

const post = { type: 'post' }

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
