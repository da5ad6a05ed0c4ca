import { beforeEach, expect, test } from 'vitest'
import { books } from './books'
import { chapterFilters } from './filterCache'

beforeEach(() => localStorage.clear())

const stored = (key: string) => JSON.parse(localStorage.getItem(key)!)

test('a chapter asks for nothing until its card was open, and then for what was chosen there', () => {
  const { filters } = books.chapter
  const chapter = chapterFilters(filters, 1, 12)
  chapter.select('掌握', 1)
  expect(chapter.fields).toEqual({})
  expect(localStorage).toHaveLength(0)

  expect(chapter.open().map(({ name, icon }) => `${name} ${icon}`)).toEqual([
    '错题 /static/newIndex/questionCard/ico1.png',
    '掌握 /static/newIndex/questionCard/ico2.png',
    '收藏 /static/newIndex/questionCard/ico3.png',
    '模式 /static/newIndex/questionCard/ico4.png',
  ])
  chapter.select('掌握', 1)
  chapterFilters(filters, 1, 13).open()

  const again = chapterFilters(filters, 1, 12)
  expect(again.fields).toEqual({ grasp: 1, collect: 0 })
  expect(stored('navCache1').map((entry: { id: string }) => entry.id)).toEqual(['12', '13'])
  expect(stored('navCache1')[0].navList[1].children).toEqual([
    { name: '全部', isSelect: false },
    { name: '已掌握', isSelect: true },
    { name: '未掌握', isSelect: false },
  ])
})

test('a book reads only the filters that its card offers; 1 counts as selected, and a group may have no choice', () => {
  const group = (name: string, ...selected: unknown[]) => ({
    name,
    isShow: true,
    children: selected.map(isSelect => ({ name: '', isSelect })),
  })
  const navList = [group('掌握', 0, 0, 1), group('收藏', 0, 1), group('模式', false, false)]
  localStorage.setItem('collectNavCache1', JSON.stringify([{ id: 12, navList }]))
  const chapter = chapterFilters(books.collect.filters, 1, 12)
  expect(chapter.fields).toEqual({ grasp: 2, collect: undefined })
  expect(chapter.selected('模式')).toBeUndefined()
})
