import type { LiveItem, LivePlayData } from '@/areas/live'
import type { LiveBadgeInfo } from '@/areas/support'
import { Done, get, perWorld, post, Refuse, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'
import { catalogueOf } from '../courses/catalogue'
import { bookedAtFirst, liveClasses, onAir, recorded, watchedAtFirst, type LiveClass } from './sample'
import { owns as has, type OwnedKind } from '../shop/ownership'

/** Opens the exclusive classes. */
const password = '123456'

/** How far somebody is in a recording, in seconds. */
interface Watched {
  view_length: number
  view_max_length: number
}

/** The live classes, and who has booked or watched them. Keys are user and class, such as "1001 2". */
const lives = perWorld(() => ({
  all: liveClasses(),
  /** In ms: when the film of the classes on air began. */
  began: Date.now(),
  booked: new Set(bookedAtFirst),
  watched: new Map<string, Watched>(
    watchedAtFirst.map(([key, seconds]) => [key, { view_length: seconds, view_max_length: seconds }]),
  ),
}))

const keyOf = (call: Call, { id }: LiveClass) => `${accountOfToken(call.world, call.token)?.id} ${id}`

/** What a live class is sold with, by `bind_goods_type`. */
const soldWith: Record<number, OwnedKind> = { 1: 'course', 2: 'class' }

/** A live class can be owned alone, with the goods that it is sold with, or with any live course. */
function owns(call: Call, { id, ofCourses, bind_goods_type = 0, bind_goods_id = 0 }: LiveClass): boolean {
  const goods = soldWith[bind_goods_type]
  const hasLiveCourse = () =>
    catalogueOf(call).some(course => course.type === 4 && has(call, 'course', course.id))
  return (
    has(call, 'live', id) ||
    (goods !== undefined && has(call, goods, bind_goods_id)) ||
    (ofCourses === true && hasLiveCourse())
  )
}

const rowOf = (call: Call, live: LiveClass): LiveItem => ({
  ...live,
  appointment: lives(call.world).booked.has(keyOf(call, live)) ? 1 : 0,
  buy_status: owns(call, live) ? 1 : 0,
  ...(lives(call.world).watched.get(keyOf(call, live)) ?? { view_length: 0, view_max_length: 0 }),
})

/** The fields with which a course shows its live class. `state` is the state that the class is to be in. */
export function liveOffer(call: Call, state: number) {
  const live = rowOf(
    call,
    lives(call.world).all.find(live => live.ofCourses && live.live_status === state)!,
  )
  return {
    has_live: 1,
    live_status: live.live_status,
    appointment: live.appointment,
    live_teacher_portrait: live.teacher_photo,
    live_teacher_name: live.teacher_name,
    live_time: `${live.live_day} ${live.start_time}`,
  }
}

function requiredLive(call: Call): LiveClass {
  const found = lives(call.world).all.find(({ id }) => id === call.number('live_id'))
  if (!found) throw new Refuse('直播不存在')
  return found
}

/** Recommends a class that is on air to students of a class, and one that can be booked to others. */
post('index', 'liveV2/recommend', call => {
  const wanted = userOf(call).im_account ? 1 : 0
  const chosen = lives(call.world).all.find(({ live_status }) => live_status === wanted)!
  return { info: rowOf(call, chosen), more: 0 }
})

/** The live class that some pages advertise. New users see none. */
get('index', 'live/live', (call): { info?: LiveBadgeInfo } => {
  const { im_account, teacher } = userOf(call)
  if (!im_account) return {}
  const live = lives(call.world).all.find(({ live_status }) => live_status === (teacher ? 0 : 1))!
  return {
    info: {
      type: live.live_status === 1 ? 1 : 2,
      avatar: live.teacher_photo,
      nickname: live.teacher_name,
      play_time: `${live.live_day} ${live.start_time}`,
      basic_name: '护士资格',
      er_code: '/service/media/qr-code.png',
      remark: live.name,
    },
  }
})
get('index', 'live/live_num', call => void call.required('type'))

/** Recordings have a list of their own, `my_lives`. Here are only those that the user had booked. */
get('index', 'liveV2/get_list', call => ({
  list: lives(call.world)
    .all.filter(live => live.live_status !== 3 || lives(call.world).booked.has(keyOf(call, live)))
    .map(live => rowOf(call, live)),
}))

/** Filters for recordings, by the `status` of the request: watched, begun, not begun. */
const progresses: Record<number, (seen: number) => boolean> = {
  1: seen => seen >= recorded,
  2: seen => seen > 0 && seen < recorded,
  3: seen => seen === 0,
}

get('index', 'liveV2/my_lives', call => {
  const isWanted = progresses[call.number('status')] ?? (() => true)
  const list = lives(call.world)
    .all.filter(({ live_status, type }) => live_status === 3 && type === call.number('type', 1))
    .filter(({ name }) => name.includes(call.text('keywords')))
    .map(live => rowOf(call, live))
    .filter(({ view_max_length = 0 }) => isWanted(view_max_length))
  return { list }
})

/**
 * There is no service for streams here: what is on air is a plain file, and a fast stream can't be had. Whoever comes
 * in sees it from where it is by then, so that it ends for all at once; then it begins anew.
 */
function addresses({ live_status, isTall }: LiveClass, began: number): LivePlayData['play_url'] {
  if (live_status === 3) return { SD: '/service/media/infusion/sd.mp4' }
  const now = ((Date.now() - began) / 1000) % onAir
  const stream = `/service/media/live-${isTall ? 'tall' : 'wide'}.mp4#t=${now.toFixed(1)}`
  return { rts: { LD: 'artc://none/ld', HD: 'artc://none/hd' }, hls: { HD: stream }, flv: { HD: stream } }
}

get('index', 'live/get_play_url', (call): LivePlayData => {
  userOf(call)
  const live = requiredLive(call)
  const { id, type, live_status, name, isTall, rts = 0 } = live
  if (type === 1 && !owns(call, live) && call.text('pwd') !== password) throw new Refuse('直播间密码错误')
  return {
    live_status,
    chat_id: String(9000 + id),
    name,
    screen_status: isTall ? 1 : 0,
    rts,
    play_url: addresses(live, lives(call.world).began),
    show_num: 1,
  }
})

post('index', 'liveV2/appointment', call => {
  userOf(call)
  const key = keyOf(call, requiredLive(call))
  const { booked } = lives(call.world)
  if (booked.delete(key)) return new Done('已取消预约')
  booked.add(key)
  return new Done('预约成功')
})

post('index', 'liveV2/live_record', call => {
  userOf(call)
  const key = keyOf(call, requiredLive(call))
  const { watched } = lives(call.world)
  const view_length = Math.max(0, Math.min(call.number('seconds'), recorded))
  const view_max_length = Math.max(watched.get(key)?.view_max_length ?? 0, view_length)
  watched.set(key, { view_length, view_max_length })
})
