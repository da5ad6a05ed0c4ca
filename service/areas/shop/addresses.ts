import type { ShippingAddress } from '@/areas/shop/types'
import { get, perWorld, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'

interface Region {
  label: string
  children?: Region[]
}

const region = (label: string, children?: Region[]): Region => ({ label, children })

export const regions: Region[] = [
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

export function addressesOf(call: Call): ShippingAddress[] {
  const user = accountOfToken(call.world, call.token)
  if (!user) return []
  if (!books(call.world).has(user.id)) books(call.world).set(user.id, [])
  return books(call.world).get(user.id)!
}

/** The address that a checkout asks for, else the one that is used unless another is chosen. */
export const addressFor = (call: Call) =>
  addressesOf(call).find(({ id }) => id === call.number('address_id')) ??
  addressesOf(call).find(({ type }) => type === 1)

get('index', 'address/address', call => ({ lists: userOf(call) && addressesOf(call) }))
get('index', 'address/areas', () => ({ lists: regions }))
