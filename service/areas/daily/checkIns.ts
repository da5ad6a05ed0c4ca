import { dateFormat } from '@/utils/dates'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { accountOfToken, student, userOf } from '../account/accounts'
import { addPoints, pointsOf } from '../shop/points'

const dayLength = 86_400_000
const daysAgo = (days: number) => dateFormat(new Date(Date.now() - days * dayLength), 'yyyy-MM-dd')

/** The days on which somebody has practised. A missed day can be made up for with points. */
interface CheckIns {
  joined: number
  days: Set<string>
}

/** The sample student joined 40 days ago and has come every few days. */
const sampleDays = [1, 2, 3, 5, 8, 9, 12, 16, 20, 27, 33, 38]

const checkIns = perWorld(() => new Map<number, CheckIns>())

function checkInsOf(call: Call, id: number): CheckIns {
  const users = checkIns(call.world)
  const isStudent = id === student
  if (!users.has(id))
    users.set(id, {
      joined: Date.now() - (isStudent ? 40 : 0) * dayLength,
      days: new Set(isStudent ? sampleDays.map(daysAgo) : []),
    })
  return users.get(id)!
}

export const checkIn = (call: Call, day: string) => void checkInsOf(call, userOf(call).id).days.add(day)

/** The days on which the caller has checked in; none for a guest. */
export function daysOf(call: Call): ReadonlySet<string> {
  const user = accountOfToken(call.world, call.token)
  return user ? checkInsOf(call, user.id).days : new Set()
}

const daysSince = (time: number) => Math.floor((Date.now() - time) / dayLength)
export const daysWithUs = (call: Call) => daysSince(checkInsOf(call, userOf(call).id).joined)

/** What a missed day costs. */
const price = 10

const bk_desc = `
  <p>1. 完成当天的每日一练即为打卡成功。</p>
  <p>2. 漏掉的日子可以补卡，每次消耗<b>${price}积分</b>。</p>
  <p>3. 注册以前的日子不能补卡。</p>`

get('index', 'every/calendar', call => {
  const user = userOf(call)
  const { joined, days } = checkInsOf(call, user.id)
  const month = `${call.required('year')}-${call.required('month').padStart(2, '0')}-`
  return {
    info: {
      join_time: Math.floor(joined / 1000),
      join_day_num: daysSince(joined),
      do_day_num: days.size,
      bk_desc,
      score: pointsOf(call.world, user),
    },
    lists: [...days].filter(day => day.startsWith(month)).map(day => Number(day.slice(-2))),
  }
})

post('index', 'every/patch_action', call => {
  const user = userOf(call)
  const mine = checkInsOf(call, user.id)
  const day = call.required('day')
  if (!/^\d{4}-\d\d-\d\d$/.test(day) || day >= daysAgo(0)) throw new Refuse('只能为过去的日子补卡')
  if (day < dateFormat(new Date(mine.joined), 'yyyy-MM-dd')) throw new Refuse('该天您未注册')
  if (mine.days.has(day)) throw new Refuse('该天已打卡')
  if (pointsOf(call.world, user) < price) throw new Refuse('您积分不足！')
  addPoints(call.world, user, -price)
  mine.days.add(day)
})
