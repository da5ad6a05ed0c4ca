import type { World } from '../../core'
import { callAs, student } from '../account/accounts'
import { addressFor } from './addresses'
import { newOrder, type Order, type Parcel } from './order'
import { bill, goodsOf } from './pricing'
import type { Ref } from './sold'

const hour = 3_600_000
const ago = (hours: number) => Date.now() - hours * hour

const parcel = (no: string, hours: number): Parcel => ({ carrier: '飞鸽速运', no, sent: ago(hours) })
const posted = (id: number, hours: number): Partial<Order> => ({
  created: ago(hours),
  parcel: parcel(`FG1000${id}`, hours - 8),
})

type Sketch = [goods: Ref[], order: Partial<Order>]

/** One in every state, the oldest first. A course that was given back is none of those that the student has. */
const sketches = (): Sketch[] => [
  [
    [['product', 603]],
    {
      ...posted(603, 900),
      status: 5,
      refund_status: 4,
      refund: { reason: '质量问题', isReturn: true, parcel: parcel('FG2000603', 800) },
    },
  ],
  [[['product', 503]], { created: ago(720), status: 5, refund_status: 1, refund: { reason: '买错了' } }],
  [
    [['product', 401]],
    {
      ...posted(401, 600),
      status: 3,
      rated: ago(500),
      refund: { reason: '价格变化', refused: '已超过保价期' },
    },
  ],
  [[['product', 303]], { created: ago(500), status: 4 }],
  [[['class', 2]], { created: ago(480), status: 3, refund_status: 2 }],
  [[['course', 11003]], { created: ago(400), status: 3, refund_status: 2 }],
  [[['course', 11022]], { created: ago(300), status: 3, refund_status: 3 }],
  [[['product', 412]], { ...posted(412, 260), status: 3 }],
  [
    [['product', 601]],
    { ...posted(601, 200), status: 5, refund_status: 3, refund: { reason: '发错货', isReturn: true } },
  ],
  [
    [['product', 411]],
    { ...posted(411, 120), status: 5, refund_status: 2, refund: { reason: '少/错商品', isReturn: true } },
  ],
  [[['product', 502]], { created: ago(96), status: 5, refund_status: 0, refund: { reason: '不想要了' } }],
  [[['product', 501]], { ...posted(501, 48), status: 2, remark: '送到护士站，夜班请放在前台，谢谢！' }],
  [
    [
      ['product', 301],
      ['product', 402],
    ],
    { created: ago(20), status: 1 },
  ],
  [[['course', 11016]], { created: ago(12), status: 3, refund_status: 1 }],
  [[['class', 1]], { created: ago(6), status: 3 }],
  [
    [
      ['course', 11018],
      ['course', 11029],
      ['course', 11019],
    ],
    { created: ago(2), status: 3 },
  ],
  [[['product', 602]], { created: ago(0.1), status: 0, isForPoints: true, points: { score: 20, saved: 0 } }],
]

/** What the sample student has ordered, the newest first. */
export function firstOrders(world: World): Order[] {
  const call = callAs(world, student)
  const made = sketches().map(([refs, order], index) => {
    const goods = refs.map(ref => goodsOf(call, ref))
    const isRated = order.rated !== undefined
    const lines = goods.flatMap(one => one.lines).map(line => ({ ...line, isRated }))
    const { priced } = bill(call, { lines, freight: goods[0]!.freight })
    const address = lines[0]!.kind === 'product' ? addressFor(call) : undefined
    return newOrder(8001 + index, { ...priced, owner: student, address, ...order })
  })
  return made.reverse()
}
