import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/phone/storage'
import { getLocalVideoProgress, localVideoProgress } from './resumePoints'

const stored = () => storage.get('localVideoProgress') as { chapter_id: unknown; seek: number }[]

beforeEach(() => localStorage.clear())

test('a lesson is found again by its id as number or text, also at its very beginning', () => {
  expect(getLocalVideoProgress(12)).toBe(false)
  localVideoProgress(12, 0)
  expect(getLocalVideoProgress('12')).toEqual({ seek: 0 })
})

test('a lesson keeps its place when it goes on, and the one begun first makes room for the 101st', () => {
  for (let id = 1; id <= 100; id++) localVideoProgress(id, id)
  localVideoProgress('1', 77)
  expect(stored()).toHaveLength(100)
  expect(stored().at(-1)).toEqual({ chapter_id: 1, seek: 77 })

  localVideoProgress(101, 5)
  expect(stored()).toHaveLength(100)
  expect(stored()[0]).toEqual({ chapter_id: 101, seek: 5 })
  expect(getLocalVideoProgress(1)).toBe(false)
  expect(getLocalVideoProgress(2)).toEqual({ seek: 2 })
})
