import { beforeEach, expect, test } from 'vitest'
import type { ChapterReply } from '@/areas/courses/types'
import { call, reset } from '../../testCall'

const ask = async <T>(...asked: Parameters<typeof call>) => (await call<T>(...asked)).data

beforeEach(reset)

test('a redeemed course stands first in the study centre, and among the courses held', async () => {
  const course = { course_title: '护士执业资格考试·系统精讲班', buy_status: 1 }
  const studied = () => ask<{ list: object[] }>('index/study/video_courses', {})
  expect((await studied()).list).not.toContainEqual(expect.objectContaining(course))
  await ask('index/center/use_code', { ex_code: 'hukao2026' }, { method: 'POST' })
  expect((await studied()).list[0]).toMatchObject(course)
  const held = await ask<{ list: object[] }>('third/member/course_list', {})
  expect(held.list[0]).toMatchObject({ title: course.course_title, buy_status: 1 })
})

test('an unlocked course is open to who unlocked it, and to nobody else', async () => {
  const locked = async (as: number) => {
    const { lists } = await ask<ChapterReply>('third/unlock/chapter', { id: '101' }, { as })
    return lists.filter(({ buy_status }) => !buy_status).length
  }
  expect([await locked(1001), await locked(1002)]).toEqual([1, 1])
  await ask('third/unlock/code', { id: '101', code_no: 'QUILLON2025' }, { method: 'POST', as: 1002 })
  expect([await locked(1001), await locked(1002)]).toEqual([1, 0])
})
