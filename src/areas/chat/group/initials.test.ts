import { expect, test } from 'vitest'
import { byInitial, initialOf } from './initials'

test.each([
  ['ABCDEFGHJKLMNOPQRSTWXYZ', '安白蔡丁额方高何金孔刘马宁欧潘钱任孙唐王许杨周'],
  ['DYSCZZXWAQ', '丁乐单曾长重行哦啊龟'],
  ['AZ', 'aZ'],
  ['#########', '3_！Ａé 。🌙𠀀'],
])('under %s are %s', (letters, names) => {
  expect([...names].map(initialOf).join('')).toBe(letters)
  expect(initialOf('')).toBe('#')
})

test('letters without a name are left out; under the others, names keep their order', () => {
  const all = ['周老师', '7号床', 'bella', '赵一鸣', '白雪', ''].map(name => ({ name }))
  expect(byInitial(all).map(([letter, some]) => letter + some.map(({ name }) => name).join())).toEqual([
    'Bbella,白雪',
    'Z周老师,赵一鸣',
    '#7号床,',
  ])
})
