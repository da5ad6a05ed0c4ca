import { expect, test } from 'vitest'
import { ref } from 'vue'
import { unsubmitted } from '@/areas/older-practice'
import { session } from '@/store/session'
import type { PaperQuestion, PaperReply } from '../types'
import { examKeeper } from './keeper'
import { readPaper, wayTo, type PartStep } from './paper'
import { asMinutes, ringColor, sharePassed, timeLeft } from './time'

const part = (name: string, ids: number[]) => ({
  id: ids[0] ?? 0,
  name,
  alias_name: '单选题',
  remark: '',
  exams: ids.map(id => ({ id, num: id, type: 1, name: '', answer: 'A' }) as PaperQuestion),
})
const reply: PaperReply = {
  info: { exam_minutes: 90, exam_num: 6 },
  lists: [part('一', [1, 2]), part('空', []), part('二', [3, 4]), part('三', [5, 6])],
}

test.each<[answered: number[], from: number, to: number, way: PartStep]>([
  [[], 1, 2, 'free'],
  [[1], 2, 3, 'closed'],
  [[1, 2], 2, 3, 'gate'],
  [[1, 2], 1, 4, 'gate'],
  [[1, 2, 3, 4], 2, 5, 'skips'],
  [[1, 2], 3, 2, 'closed'],
])('with %j answered, the way from %i to %i is %s', (answered, from, to, way) => {
  const { lists } = readPaper(reply)
  for (const question of lists) question.chooes = answered.includes(question.num)
  expect(wayTo(lists, lists[from - 1]!, lists[to - 1]!)).toBe(way)
})

test('a fill-in question, which nobody can answer here, keeps nobody in its part', () => {
  const { lists } = readPaper(reply)
  Object.assign(lists[0]!, { type: 4 })
  Object.assign(lists[1]!, { chooes: true })
  expect(wayTo(lists, lists[1]!, lists[2]!)).toBe('gate')
})

test('the ring shows the time of this visit, and the clock what is left of all', () => {
  const at = (now: number, from = 0) => {
    const time = { full: 5400, from, now }
    return [asMinutes(timeLeft(time)), ringColor(sharePassed(time))]
  }
  expect(at(0)).toEqual(['90:00', 'var(--main)'])
  expect(at(4320)).toEqual(['18:00', '#FF9C40'])
  expect(at(4320, 4000)).toEqual(['18:00', 'var(--main)'])
  expect(at(5330, 4000)).toEqual(['01:10', '#FF6D6D'])
  // Whoever comes back without any time left.
  expect(at(5401, 5400)).toEqual(['00:00', '#FF6D6D'])
})

test('an exam whose length the service leaves out can be sat, without a limit', () => {
  const { time, count } = readPaper({ ...reply, info: undefined }).info
  expect([count, asMinutes(timeLeft({ full: time, from: 0, now: 70 }))]).toEqual([6, '--:--'])
})

test('what an earlier version of the app kept by the paper alone goes on in one exam', () => {
  session.start({ id: 7 })
  const answer = { exam_id: 1, answer: 'B' }
  unsubmitted(7, 'monthExam', 1031).keep(answer)
  const delivery = { hasArrived: async () => false, newestResult: async () => 0 }
  const open = (exam: string) => examKeeper(exam, 1031, ref({ kaohao: '012345' }), delivery).keeper
  expect(['1031 1', '1031'].map(exam => open(exam).resume!([]).answers)).toEqual([[answer], []])
})
