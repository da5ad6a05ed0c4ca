import { beforeEach, expect, test, vi } from 'vitest'
import type { Route } from '@/phone/pages'
import { kinds } from './kinds'

const asked = vi.hoisted(() => [] as string[])
vi.mock('@/request', async original => ({
  ...(await original<object>()),
  cm: (path: string, fields: Record<string, unknown>) => {
    const given = Object.entries(fields).filter(([, value]) => value !== undefined)
    asked.push(`${path} ${given.map(([key, value]) => `${key}=${value}`).join(' ')}`)
    return Promise.resolve(undefined)
  },
}))
beforeEach(() => void (asked.length = 0))

/** What a page asks for when its card is set to "已掌握" and "全部"; a filter that a card lacks is not set. */
function load(route: Route, filters = { grasp: 1, collect: 0 } as object): string[] {
  void kinds[route]!.load(
    { chapter_id: '12', curId: '5', result_id: '7', year: '2025', type: '0', day: 'today' },
    filters,
  )
  return asked
}

test.each<[Route, string]>([
  ['pages3/examDetail/examDetail', 'third/exam/exams chapter_id=12 grasp=1 collect=0 type=1'],
  ['pages3/examinationDetail/examinationDetail', 'third/exam/exams chapter_id=12 grasp=1 collect=0 type=2'],
  ['pages3/memorize/noteMemorize', 'third/note/exams chapter_id=12 grasp=1 collect=0 type=3'],
  ['pages3/errQuestion3/practice', 'third/wrong/exams year=2025 chapter_id=12 grasp=1 collect=0 type=1'],
  ['pages3/viewAnalysis/errorViewAnalysis', 'third/wrong/parse exam_id=7 year=2025'],
  ['pages3/viewAnalysis/graspViewAnalysis', 'third/grasp/parse exam_id=7'],
  ['pages3/everyBasic/everyBasic', 'third/every/index type=0 day=today'],
  ['pages3/everyBasicAnalyze/everyBasicAnalyze', 'third/every/parse id=7'],
])('%s asks for %s', (route, request) => {
  expect(load(route)).toEqual([request])
})

test('redoing a chapter asks for all of it, whatever its card is set to', () => {
  expect(load('pages3/wrongQuestionRedo/wrongQuestionRedo')).toEqual([
    'third/exam/exams chapter_id=12 grasp=0 collect=0 type=1',
  ])
})

test('nothing is asked for while the query lacks what is needed', () => {
  for (const kind of Object.values(kinds)) void kind.load({ curId: '5' }, {})
  expect(asked).toEqual([])
})
