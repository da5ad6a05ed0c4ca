import type { BulletComment } from '@/areas/video'
import { get, perWorld, post, Refuse, type Call } from '../../core'
import { bulletComments } from '../../data/friendNotes'
import { userOf } from '../account/accounts'
import { films } from '../lessons/courses'
import { requiredLesson } from '../lessons/study'
import { requiredText } from '../question/talk/fields'

/** With how it is drawn elsewhere. */
interface Drawn extends BulletComment {
  mode: 1
  size: number
}

const fiveMinutes = 300_000

/** Ten of them in every five minutes, on each lesson. */
const samples = (length: number): Drawn[] =>
  Array.from({ length: Math.ceil((length * 1000) / fiveMinutes) }, (_, window) =>
    bulletComments.map((text, n) => {
      return { mode: 1 as const, size: 16, stime: window * fiveMinutes + n * n * 900 + 1200, text }
    }),
  ).flat()

const byLesson = perWorld(() => new Map<number, Drawn[]>())

function commentsOn(call: Call): Drawn[] {
  const { id, film } = requiredLesson(call)
  const lessons = byLesson(call.world)
  if (!lessons.has(id)) lessons.set(id, samples(films[film].length))
  return lessons.get(id)!
}

get('index', 'bulletChat/index', call => {
  const [from, to] = [call.number('start_time'), call.number('end_time', Infinity)]
  return { list: commentsOn(call).filter(({ stime }) => stime >= from && stime <= to) }
})

post('index', 'bulletChat/send', call => {
  userOf(call)
  const text = requiredText(call, '请输入要发送的弹幕内容')
  if (text.length > 20) throw new Refuse('弹幕长度不能超过20个字符')
  commentsOn(call).push({ mode: 1, size: 16, stime: call.number('stime'), text })
})
