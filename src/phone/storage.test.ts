import { afterEach, expect, test, vi } from 'vitest'
import { overlays } from './overlays'
import { storage, storedRecord } from './storage'

afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
})

test('values keep their type, and damaged ones count as nothing', () => {
  for (const value of [0, false, '', 'text', [1], { a: null }]) {
    storage.set('key', value)
    expect(storage.get('key')).toEqual(value)
  }
  localStorage.setItem('key', '{"half')
  expect(storage.get('key')).toBeUndefined()
  expect(storage.get('never written')).toBeUndefined()
})

test('what the browser refuses to keep is there until the app closes, or there is room again', () => {
  let isFull = true
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem(key: string, text: string) {
      if (isFull) throw new DOMException('full', 'QuotaExceededError')
      kept.set(key, text)
    },
    removeItem: (key: string) => kept.delete(key),
  })
  storage.set('answers', [1])
  storage.set('answers', [1, 2])
  expect(storage.get('answers')).toEqual([1, 2])
  expect(overlays.modals, 'the person is told once').toHaveLength(1)

  isFull = false
  storage.remove('something large')
  expect(kept.get('answers')).toBe('[1,2]')
  storage.remove('answers')
  expect(storage.get('answers')).toBeUndefined()
})

test('a stored record is changed and stored in one step, and follows other writers', () => {
  const record = storedRecord<{ list: number[] }>('record', () => ({ list: [] }))
  record.change(next => next.list.push(1))
  expect(storage.get('record')).toEqual({ list: [1] })

  storage.set('record', { list: [7] })
  record.change(next => next.list.push(8))
  expect(storage.get('record')).toEqual({ list: [7, 8] })

  storage.remove('record')
  expect(record.value).toEqual({ list: [] })
})
