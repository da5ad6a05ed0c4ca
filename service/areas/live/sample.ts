import { beginWith } from '../shop/ownership'
import { timeFormat } from '@/utils/dates'
import type { LiveItem } from '@/areas/live'

const hour = 3600

/** A live class without the fields that depend on the user. */
export interface LiveClass extends Omit<
  LiveItem,
  'appointment' | 'buy_status' | 'view_length' | 'view_max_length'
> {
  isTall?: boolean
  /** Live courses show it, and their owners can watch it. */
  ofCourses?: boolean
}

type Sketch = Partial<LiveClass> & { name: string; startsIn: number }

/** Exclusive classes are sold with a course or a class, or open to people who know the password. */
const exclusive = { type: 1 }

const sketches: Sketch[] = [
  { ...exclusive, name: '护士资格冲刺串讲：循环系统', startsIn: -hour / 2 },
  { name: '用药护理高频考点精讲', startsIn: 26 * hour, ofCourses: true },
  { name: '晚间答疑：错题里的陷阱', startsIn: -hour / 3, rts: 1 },
  { name: '床旁演示：静脉输液（竖屏）', startsIn: -hour / 4, isTall: true },
  {
    ...exclusive,
    name: '私塾课：外科护理案例分析',
    startsIn: -hour / 5,
    bind_goods_type: 1,
    bind_goods_id: 11004,
  },
  { ...exclusive, name: '督学班周会', startsIn: -hour / 6, bind_goods_type: 2, bind_goods_id: 2 },
  { ...exclusive, name: '学员专场：儿科护理计算题', startsIn: 5 * hour },
  { name: '考前心理调适与时间分配', startsIn: 50 * hour },
  { ...exclusive, name: '基础护理学冲刺第一讲', startsIn: -30 * hour, live_status: 3, ofCourses: true },
  { ...exclusive, name: '基础护理学冲刺第二讲', startsIn: -54 * hour, live_status: 3 },
  {
    ...exclusive,
    name: '基础护理学冲刺第三讲：无菌技术、给药与静脉输液',
    startsIn: -78 * hour,
    live_status: 3,
  },
  { name: '公开课：怎样读懂心电图', startsIn: -100 * hour, live_status: 3 },
  {
    ...exclusive,
    name: '全程通关班答疑',
    startsIn: -hour / 7,
    bind_goods_type: 2,
    bind_goods_id: 1,
    ofCourses: true,
  },
]

/** How long a recording is, and the film of a class on air, in seconds. */
export const recorded = 310
export const onAir = 900

const teachers = ['周老师', '陈老师', '李老师']

export const liveClasses = (): LiveClass[] =>
  sketches.map(({ startsIn, ...sketch }, row) => {
    const id = row + 1
    const start = Math.floor(Date.now() / 1000) + startsIn
    return {
      id,
      type: 2,
      cover_img: `/service/media/cover-${(id % 8) + 1}.png`,
      teacher_name: teachers[row % 3]!,
      teacher_photo: `/service/media/avatar-${(row % 6) + 1}.png`,
      live_status: startsIn < 0 ? 1 : 0,
      live_day: timeFormat(start, 'MM月dd日'),
      start_time: timeFormat(start, 'hh:mm'),
      end_time: timeFormat(start + 2 * hour, 'hh:mm'),
      date_start_timestamp: start,
      bind_video_length: recorded,
      admin_participants: 328,
      participants: 328,
      ...sketch,
    }
  })

/** The live classes that a student owns from the start: some on air, some to come, some recorded. */
const owned = [7, 9, 10, 11, 13]
/** Teachers also own the class that they teach, so they need no password. */
const taught = [1, ...owned]
beginWith(({ id, teacher }) =>
  id === 1002 ? [] : (teacher ? taught : owned).map(live => ['live', live] as const),
)

/** Booked from the start. */
export const bookedAtFirst = ['1001 8']
/** How far recordings were watched, in seconds. */
export const watchedAtFirst: [key: string, seconds: number][] = [
  ['1001 10', 155],
  ['1001 11', recorded],
]
