import { expect, test } from 'vitest'
import { pageOfGoods, sales } from './goodsCard'
import type { Goods } from '../types'

test('goods open by their kind; an unknown kind opens nothing', () => {
  const goods = { id: 7, buy_status: 1 } as Goods
  const course = ['pages3/courseScheduleDetail/courseScheduleDetail', { course_id: 7, type: 1 }]
  const posted = ['pages3/productGoods/productGoods', { id: 7 }]
  expect([1, 2, 3, 4, 5, undefined].map(type => pageOfGoods(goods, type))).toEqual([
    course,
    course,
    posted,
    posted,
    undefined,
    undefined,
  ])
})

test('large sales are counted in ten thousands', () => {
  expect([9999, 10000, 12345].map(sales)).toEqual(['9999人购买', '1.00w人购买', '1.23w人购买'])
})
