import { perWorld, post, Refuse, type Call } from '../../core'
import { accounts, addAccount, bindMobile, signIn, userOf, type Account } from './accounts'
import { passOnCoins } from '../shop/coins'
import { passOnOrders } from '../shop/orders'

/** Every SMS code is 123456; it counts once, for the number that asked for it. */
const smsCode = '123456'
const askedFor = perWorld(() => new Set<string>())

export function sendCode(call: Call): void {
  askedFor(call.world).add(mobileOf(call))
}
post('index', 'authorize/sms_action', sendCode)

export function useCode(call: Call, mobile: string): void {
  if (call.required('code') !== smsCode || !askedFor(call.world).delete(mobile))
    throw new Refuse('验证码错误或已失效')
}

function mobileOf(call: Call): string {
  const mobile = call.required('mobile')
  if (!/^1\d{10}$/.test(mobile)) throw new Refuse('请输入正确手机号')
  return mobile
}

function newPassword(call: Call): string {
  const password = call.required('password')
  if (password.length < 6 || password.length > 16) throw new Refuse('密码位数应为6-16个字符')
  return password
}

const ownerOf = (call: Call, mobile: string) =>
  accounts(call.world).find(account => account.mobile === mobile)

/** The guest account with which somebody has bought on this phone, if there is one. */
const guestOn = (call: Call, phone: string) =>
  accounts(call.world).find(({ uuid, tourist, mobile }) => uuid === phone && tourist === 1 && !mobile)

/** Registers with an SMS code, signs in without one. Purchases that were made on the phone as a guest come along. */
post('index', 'authorize/mobile_v2', call => {
  const mobile = mobileOf(call)
  const owner = ownerOf(call, mobile)
  if (!call.text('code')) {
    if (owner?.password !== call.required('password')) throw new Refuse('手机号或密码错误')
    const uuid = call.text('uuid')
    const guest = guestOn(call, uuid)
    if (guest) {
      passOnOrders(call.world, guest, owner)
      passOnCoins(call.world, guest, owner)
    }
    return { info: signIn(owner, uuid) }
  }
  if (owner) throw new Refuse('该手机号已注册，请直接登录')
  const password = newPassword(call)
  useCode(call, mobile)
  const { id, nickname } = addAccount(call.world, { mobile, password })
  return { info: { id, mobile, nickname } }
})

post('index', '/authorize/wechat_mobile', call => {
  const mobile = mobileOf(call)
  call.required('lid')
  useCode(call, mobile)
  const account = ownerOf(call, mobile) ?? addAccount(call.world, { mobile, plat_form: 'wechat' })
  return { info: signIn(account) }
})

post('index', '/center/mobile', call => {
  const mobile = mobileOf(call)
  useCode(call, mobile)
  bindMobile(call, mobile)
})

post('index', 'center/password', call => {
  const account = userOf(call)
  const password = newPassword(call)
  useCode(call, account.mobile)
  account.password = password
})

post('index', 'center/change_password', call => {
  const mobile = mobileOf(call)
  const account = ownerOf(call, mobile)
  if (!account) throw new Refuse('该手机号尚未注册')
  const password = newPassword(call)
  useCode(call, mobile)
  account.password = password
})

post('index', 'center/logout', call => {
  const account = userOf(call)
  if (call.number('id') !== account.id) throw new Refuse('账号不存在')
  const all = accounts(call.world)
  all.splice(all.indexOf(account), 1)
})

/** Signs in a guest, who can buy without a number. If accounts with a number were used on this phone, it names them. */
post('index', 'authorize/device_login', call => {
  const uuid = call.required('uuid')
  const known = accounts(call.world).filter(account => account.uuid === uuid)
  const mobiles = known.map(({ mobile }) => mobile).filter(Boolean)
  if (mobiles.length) return { mobiles }
  const guest: Account = known[0] ?? addAccount(call.world, { nickname: '游客', tourist: 1 })
  return { info: signIn(guest, uuid) }
})

post('index', 'authorize/device_mobile', call => {
  const mobile = mobileOf(call)
  const account = ownerOf(call, mobile)
  if (account?.uuid !== call.required('uuid')) throw new Refuse('该手机号未绑定此设备')
  useCode(call, mobile)
  return { info: signIn(account) }
})
