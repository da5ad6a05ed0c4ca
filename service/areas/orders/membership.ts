import type { Benefit, MemberCard, Plan } from '@/areas/orders/membership/types'
import type { Prepared } from '@/areas/shop'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'
import { catalogueOf, soldCourses } from '../courses/catalogue'
import { grant } from '../shop/ownership'
import { order } from '../shop/payment'
import { addPoints } from '../shop/points'
import { goodsOf } from '../shop/pricing'
import { sells, type Buyer } from '../shop/sold'

const day = 86_400_000

interface Membership {
  /** In milliseconds. */
  until: number
  /** Points that came with a plan, and wait to be taken. Undefined for people who have never bought a plan. */
  points?: number
}

const memberships = perWorld(() => new Map<number, Membership>())
const membershipOf = ({ world, account }: Buyer): Membership =>
  memberships(world).get(account?.id ?? 0) ?? { until: 0 }

const plans = [
  { id: 1, name: '月卡', days: 31, price: '29.90', month_price: '29.90', integral: 20 },
  { id: 2, name: '季卡', days: 92, price: '79.80', month_price: '26.60', integral: 80, label: '多数人选择' },
  {
    id: 3,
    name: '年卡',
    days: 365,
    price: '199.00',
    month_price: '16.58',
    integral: 300,
    label: '送300积分',
  },
]
/** The price of a month for people who have never bought a plan. */
const firstPrice = '9.90'

function plansFor({ points }: Membership): Plan[] {
  return plans.map(({ days: _days, label = '', ...one }) => {
    if (one.id !== 1 || points !== undefined) return { ...one, label }
    return {
      ...one,
      price: firstPrice,
      month_price: firstPrice,
      label: '首月特惠',
      button_text: '新会员首月仅需',
    }
  })
}

/** Courses of the chosen subject, by their place in its catalogue. */
const included = [0, 1, 2]

function benefits(call: Call): Benefit[] {
  const courses = catalogueOf(call).filter(({ index }) => included.includes(index))
  const benefit = (icon: number) => ({ icon: `/service/media/benefit-${icon}.png`, mold_type: 1 })
  return [
    ...courses.map(({ id, type, temp_type, index }) => {
      return { ...benefit(index + 1), id, type, temp_type, update_status: 0 }
    }),
    { ...benefit(4), mold_type: 2, id: 0, update_status: 1 },
  ]
}

/** Adds days to a membership, and gives the courses that belong to it. */
function prolong(buyer: Buyer, days: number, changes: Partial<Membership> = {}): void {
  const { world, account } = buyer
  if (!account) return
  const before = membershipOf(buyer)
  const until = Math.max(before.until, Date.now()) + days * day
  memberships(world).set(account.id, { ...before, ...changes, until })
  for (const { id, index } of soldCourses())
    if (included.includes(index)) grant(world, account, 'course', id, { until })
}

sells('card', {
  find({ world, token }, id) {
    const buyer = { world, account: accountOfToken(world, token) }
    const plan = plansFor(membershipOf(buyer)).find(one => one.id === id)
    if (!plan) return undefined
    const { name, price } = plan
    return { id, title: `会员${name}`, cover_img: '', price, original_price: price }
  },
  give(to, id) {
    const { days, integral } = plans.find(one => one.id === id)!
    prolong(to, days, { points: (membershipOf(to).points ?? 0) + integral })
  },
})

/** The users to whom a friend has given a free week. Each can get only one. */
const presented = perWorld(() => new Set<number>())

get('index', 'card/index', (call): MemberCard => {
  const account = userOf(call)
  const buyer = { world: call.world, account }
  const giver = call.number('sid')
  if (giver && giver !== account.id && !presented(call.world).has(account.id)) {
    presented(call.world).add(account.id)
    prolong(buyer, 7)
  }
  const mine = membershipOf(buyer)
  const rights = benefits(call)
  const isNew = mine.points === undefined
  return {
    info: {
      avatar: account.avatar ?? '',
      nickname: account.nickname ?? '',
      text: 'Quillon学习会员',
      day_num: Math.max(0, Math.ceil((mine.until - Date.now()) / day)),
      first_status: isNew ? 1 : 0,
      receive_status: mine.points === 0 ? 1 : 0,
      rights,
      right_num: rights.length,
      vip_status: isNew ? 0 : 1,
      mid: account.id,
      last_day: 1,
    },
    lists: plansFor(mine),
  }
})

post('index', 'card/order_action', (call): Prepared =>
  order(call, goodsOf(call, ['card', Number(call.required('id'))])),
)

post('index', 'card/receive', call => {
  const account = userOf(call)
  const mine = membershipOf({ world: call.world, account })
  if (mine.points === undefined) throw new Refuse('请先购买会员卡再领取')
  if (!mine.points) throw new Refuse('您已领取过积分')
  addPoints(call.world, account, mine.points)
  mine.points = 0
})
