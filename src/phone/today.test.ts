import { afterEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { returnDiyDate } from '@/utils/dates'
import { changeForeground } from './lifecycle'
import { today } from './today'

afterEach(() => vi.useRealTimers())

test('an app that has waited over night tells no message of yesterday as one of today', () => {
  vi.useFakeTimers({ now: new Date('2026-12-31T22:00') })
  changeForeground(false)
  changeForeground(true)
  const time = Date.now() / 1000 - 60
  const said = computed(() => returnDiyDate(time, today.value))
  expect(said.value).toBe('21:59')

  changeForeground(false)
  vi.setSystemTime(new Date('2027-01-01T08:00'))
  const before = said.value
  changeForeground(true)
  expect([before, said.value]).toEqual(['21:59', '昨天 21:59'])
})
