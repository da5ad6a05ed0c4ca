import { get, perWorld, post, Refuse } from '../core'
import { userOf } from './accounts'

interface Comment {
  chapter_id: string
  stime: number
  text: string
}

/** What others wrote, evenly spread over every part of a film that is asked for. */
const texts = [
  '来了来了',
  '这里每年都考',
  '老师讲得真清楚',
  '记笔记了',
  '滴速那里再听一遍',
  '护考加油！',
  '下夜班来打卡',
  '原来是这样',
  '终于懂了',
  '谢谢老师',
]

const written = perWorld<Comment[]>(() => [])

get('index', 'bulletChat/index', call => {
  const chapter_id = call.required('chapter_id')
  const [start, end] = [call.number('start_time'), call.number('end_time')]
  const gap = (end + 1 - start) / texts.length
  const others = texts.map((text, index) => ({ stime: start + Math.round(index * gap) + 3000, text }))
  const own = written(call.world)
    .filter(comment => comment.chapter_id === chapter_id && comment.stime >= start && comment.stime <= end)
    .map(({ stime, text }) => ({ stime, text }))
  return { list: [...others, ...own].map(comment => ({ mode: 1, size: 16, ...comment })) }
})

post('index', 'bulletChat/send', call => {
  userOf(call)
  const text = call.required('content').trim()
  if (!text || text.length > 20) throw new Refuse('弹幕长度为1到20个字符')
  written(call.world).push({ chapter_id: call.required('chapter_id'), stime: call.number('stime'), text })
})
