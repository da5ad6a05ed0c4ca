import { expect, test } from 'vitest'
import type { HeldCourseRow } from '../types'
import { rowText } from './texts'

const row = (fields: Partial<HeldCourseRow>) =>
  ({ study_num: 3, exercise_num: 8, done_num: 5, exam_num: 20, study_rate: 40, ...fields }) as HeldCourseRow

test.each([
  ['a video course', row({ course_type: 3 }), false, ['已学课时：3个', '已做试题：8/20'], ['学习进度:40%']],
  [
    'one without questions',
    row({ course_type: 4, exam_num: 0 }),
    false,
    ['已学课时：3个', '已做试题：无试题'],
    ['学习进度:40%'],
  ],
  ['a single lesson of a question bank', row({ course_type: 1 }), false, [], ['学习进度:40%']],
  [
    'a video course among question banks',
    row({ course_type: 3, done_rate: 66.7 }),
    true,
    ['已学课时：3个', '已做测验：8/20'],
    ['学习进度:66%'],
  ],
  [
    'a question bank without questions yet',
    row({ course_type: 6, exam_num: 0, exercise_rate: 80.9, done_rate: 0 }),
    true,
    ['已做练习：8/0', '已做考试：5/0'],
    ['练习准确率:80%', '考试准确率:0%'],
  ],
  [
    'an e-book',
    row({ course_type: 7, ebook_num: 12, ebook_page: 286 }),
    true,
    ['章节数:12章', '总页数:286页'],
    [],
  ],
  ['an e-book of unknown length', row({ course_type: 7, ebook_num: 2 }), true, ['章节数:2章'], []],
])('the card of %s', (_, course, amongBanks, facts, bars) => {
  const text = rowText(course, amongBanks)
  expect([text.facts, text.bars.map(bar => bar.text)]).toEqual([facts, bars])
})
