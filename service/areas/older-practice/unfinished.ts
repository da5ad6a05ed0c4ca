import type { ProgressCopy } from '@/areas/older-practice/unfinished/versions'
import type { CopyReply } from '@/areas/older-practice/types'
import { get, perWorld, post, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { requiredChapter } from '../courses/banks'

/** The unfinished work of all users: by what it is, whose it is and its chapter. */
const copies = perWorld(() => new Map<string, ProgressCopy>())

/** Answers to true or false are numbers, all others are texts. */
const answerOf = (sent: unknown) => (typeof sent === 'number' ? sent : String(sent ?? ''))

/** What is kept besides the answers, for each kind of work. */
const works = {
  practice: [],
  examination: ['exam_time'],
  simulation: [
    'remaining_time',
    'remaining_mic_time',
    'progress',
    'remaining_number',
    'now_steper',
    'room',
    'play',
    'number',
    'times',
    'exam_num',
  ],
}

const keyFor = (call: Call, work: string, chapterId: number) => `${work} ${userOf(call).id} ${chapterId}`

export const practiceCopy = (call: Call, chapterId: number) =>
  copies(call.world).get(keyFor(call, 'practice', chapterId)) ?? {}

/** Copies of unfinished work, so that somebody can go on with it on another phone. */
for (const [work, fields] of Object.entries(works)) {
  const keyOf = (call: Call) => keyFor(call, work, requiredChapter(call).id)

  /** Adds answers. Those that another phone has sent meanwhile stay. */
  const add = (call: Call, more: ProgressCopy) => {
    const all = copies(call.world)
    all.set(keyOf(call), { ...all.get(keyOf(call)), ...more })
  }

  get('index', `cache/${work}`, (call): CopyReply => ({ lists: copies(call.world).get(keyOf(call)) ?? null }))

  post('index', `cache/${work}_action`, call => {
    const exams = call.list<{ id?: unknown; answer?: unknown } | null>('exams')
    add(call, {
      ...Object.fromEntries(exams.map(exam => [String(exam?.id), answerOf(exam?.answer)])),
      ...Object.fromEntries(fields.map(field => [field, answerOf(call.fields[field])])),
    })
  })

  post('index', `cache/${work}`, call =>
    add(call, { [call.required('exam_id')]: answerOf(call.fields.answer) }),
  )

  post('index', `cache/${work}_del`, call => void copies(call.world).delete(keyOf(call)))
}
