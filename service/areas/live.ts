/*
 * Offers two live classes, one on air and one to come, and lets users book them and ask to play
 * them. The classes and bookings are kept per world, and the routes look a class up by live_id and
 * refuse an unknown one. Class 1 is the exclusive one, which needs ownership or the password.
 */
import type { LiveItem, LivePlayData } from '../../src/areas/live'
import { timeFormat } from '../../src/utils/dates'
import { Done, get, perWorld, post, Refuse, type Call } from '../core'
import { userOf } from './accounts'
import { buyStatus, owns } from './ownership'

/** Opens the exclusive class. */
const password = '123456'

/**
 * In seconds, like the timestamps below.
 */
const hour = 3600

/**
 * startsIn counts seconds from now and is negative for a class that has begun: -1800 gives
 * live_status 1, 93600 gives 0. The status is worked out once, when the class is built.
 */
function live(id: number, name: string, startsIn: number): Omit<LiveItem, 'appointment' | 'buy_status'> {
  const start = Math.floor(Date.now() / 1000) + startsIn
  return {
    id,
    name,
    type: id === 1 ? 1 : 2,
    cover_img: `/service/media/cover-${id + 1}.png`,
    teacher_name: id === 1 ? '周老师' : '陈老师',
    teacher_photo: `/service/media/avatar-${id}.png`,
    live_status: startsIn < 0 ? 1 : 0,
    live_day: timeFormat(start, 'MM月dd日'),
    start_time: timeFormat(start, 'hh:mm'),
    end_time: timeFormat(start + 2 * hour, 'hh:mm'),
    date_start_timestamp: start,
    participants: 328,
  }
}

interface Lives {
  all: ReturnType<typeof live>[]
  /** User and live class, such as "1001 2". */
  booked: Set<string>
}

/**
 * The recommendation below relies on one class having begun and one not; without either, its
 * search could come back empty.
 */
const lives = perWorld<Lives>(() => ({
  all: [live(1, '护士资格冲刺串讲：循环系统', -hour / 2), live(2, '用药护理高频考点精讲', 26 * hour)],
  booked: new Set(),
}))

function requiredLive(call: Call) {
  const found = lives(call.world).all.find(({ id }) => id === call.number('live_id'))
  if (!found) throw new Refuse('直播不存在')
  return found
}

/** Students of a class are called to what is on air, others to what they can still book. */
post('index', 'liveV2/recommend', call => {
  const user = userOf(call)
  const { all, booked } = lives(call.world)
  const chosen = all.find(({ live_status }) => live_status === (user.im_account ? 1 : 0))!
  const info: LiveItem = {
    ...chosen,
    appointment: booked.has(`${user.id} ${chosen.id}`) ? 1 : 0,
    buy_status: buyStatus(call, 'live', chosen.id),
  }
  return { info, more: 0 }
})

get('index', 'live/get_play_url', (call): LivePlayData => {
  userOf(call)
  const { id, type, live_status } = requiredLive(call)
  // The password is asked only for type 1, and only from users who don't own the class.
  if (type === 1 && !owns(call, 'live', id) && call.text('pwd') !== password)
    throw new Refuse('直播间密码错误')
  return { live_status, show_num: 1 }
})

post('index', 'liveV2/appointment', call => {
  const key = `${userOf(call).id} ${requiredLive(call).id}`
  const { booked } = lives(call.world)
  // One request both books and cancels: delete returns true only if the booking was there, and
  // then nothing is added.
  if (booked.delete(key)) return new Done('已取消预约')
  booked.add(key)
  return new Done('预约成功')
})
