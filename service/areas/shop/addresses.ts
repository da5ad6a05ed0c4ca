import type { Region, ShippingAddress } from '@/areas/shop/types'
import { isPhone } from '@/utils/checks'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'
import type { SoldKind } from './sold'

const region = (label: string, children?: Region[]): Region => ({ label, children })

const regions: Region[] = [
  region('浙江省', [
    region('杭州市', [region('西湖区'), region('滨江区')]),
    region('宁波市', [region('海曙区'), region('鄞州区')]),
  ]),
  region('西藏自治区', [
    region('拉萨市', [region('城关区'), region('堆龙德庆区')]),
    region('阿里地区', [region('噶尔县'), region('日土县')]),
  ]),
]

/** In hundredths, by province; nothing goes to the last city. */
const freights: Record<string, number> = { 浙江省: 600, 西藏自治区: 1500 }
export const isServed = (address?: ShippingAddress) => address?.city !== '阿里地区'
export const freightTo = (address?: ShippingAddress) => freights[address?.province ?? ''] ?? 0

const sample: ShippingAddress[] = [
  {
    id: 1,
    name: '林小雨',
    mobile: '13800000001',
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    address: '文三路199号市立医院护士站',
    type: 1,
  },
  {
    id: 2,
    name: '林爸爸',
    mobile: '13900000002',
    province: '西藏自治区',
    city: '阿里地区',
    district: '噶尔县',
    address: '狮泉河镇文化路8号',
    type: 0,
  },
]

/** By user. */
const books = perWorld(() => new Map([[1001, sample.map(address => ({ ...address }))]]))

function addressesOf(call: Call): ShippingAddress[] {
  const user = accountOfToken(call.world, call.token)
  if (!user) return []
  if (!books(call.world).has(user.id)) books(call.world).set(user.id, [])
  return books(call.world).get(user.id)!
}

/** The address that a checkout asks for, else the one that is used unless another is chosen. */
export const addressFor = (call: Call) =>
  addressesOf(call).find(({ id }) => id === call.number('address_id')) ??
  addressesOf(call).find(({ type }) => type === 1)

/** The address for an order. Goods that come with a class are sent everywhere. */
export function deliveryAddress(call: Call, kind: SoldKind): ShippingAddress {
  const address = addressFor(call)
  if (!address) throw new Refuse('请添加收货地址')
  const asked = call.number('address_id')
  if (asked && address.id !== asked) throw new Refuse('收货地址已删除，请重新选择')
  if (kind === 'product' && !isServed(address)) throw new Refuse('该地区暂不支持配送')
  return address
}

get('index', 'address/address', call => ({ lists: userOf(call) && addressesOf(call) }))
get('index', 'address/areas', () => ({ lists: regions }))

function requiredAddress(call: Call): ShippingAddress {
  const id = Number(call.required('id'))
  const found = addressesOf(call).find(address => address.id === id)
  if (!found) throw new Refuse('地址不存在')
  return found
}

/** The fields of an address. They are checked here, because not every page of the app does it. */
function filledIn(call: Call): Omit<ShippingAddress, 'id' | 'type'> {
  const text = (name: keyof ShippingAddress) => call.text(name).trim()
  const filled = {
    name: text('name'),
    mobile: text('mobile'),
    province: text('province'),
    city: text('city'),
    district: text('district'),
    address: text('address'),
  }
  if (!filled.name) throw new Refuse('请填写收货人')
  if (!isPhone(filled.mobile)) throw new Refuse('请填写正确的手机号')
  if (!filled.province) throw new Refuse('请选择地区')
  if (!filled.address) throw new Refuse('请填写详细地址')
  return filled
}

const ids = perWorld(() => ({ last: sample.length }))

post('index', 'address/address_add', call => {
  userOf(call)
  const book = addressesOf(call)
  const filled = filledIn(call)
  book.push({ id: ++ids(call.world).last, type: book.length ? 0 : 1, ...filled })
})
post('index', 'address/address_edit', call => void Object.assign(requiredAddress(call), filledIn(call)))
post('index', 'address/address_info', call => ({ info: requiredAddress(call) }))
post('index', 'address/address_del', call => {
  const book = addressesOf(call)
  book.splice(book.indexOf(requiredAddress(call)), 1)
})
post('index', 'address/address_default', call => {
  const chosen = requiredAddress(call)
  for (const address of addressesOf(call)) address.type = address === chosen ? 1 : 0
})
