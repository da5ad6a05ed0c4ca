import type { AddOn, Bundle } from '@/areas/shop'
import { get, type Call } from '../../core'
import { buyStatus } from './ownership'
import { addOnsOf, sold, type Ref } from './sold'

/** `rel_type` and the name of the id, for each kind of goods. */
const fields = { product: [1, 'goods_id'], course: [2, 'course_id'], class: [3, 'classes_id'] } as const

function row(call: Call, ref: Ref): AddOn {
  const { id, title, label, cover_img, price, original_price } = sold(call, ref)
  const [rel_type, field] = fields[ref[0] as keyof typeof fields]
  const subtitle = rel_type === 1 ? '' : '与本商品一起学，考点不遗漏'
  return { id, title, subtitle, label, cover_img, price, original_price, rel_type, [field]: id }
}

/** The add-ons of something for sale. Only newer pages get free ones, only older ones learn whether it is bought. */
function bundle(call: Call, ref: Ref, isOlder: boolean): Bundle {
  const { frees = [], type, temp_type } = sold(call, ref)
  const lists = addOnsOf(call, ref).map(addOn => row(call, addOn))
  if (!isOlder) return { lists, frees: frees.map(free => row(call, free)) }
  return { lists, buy_status: ref[0] === 'course' ? buyStatus(call, 'course', ref[1]) : 0, type, temp_type }
}

for (const base of ['index', 'third'] as const)
  for (const kind of ['course', 'product'] as const)
    get(base, `${kind}/binding`, call => bundle(call, [kind, Number(call.required('id'))], base === 'index'))
