import { afterEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import CentredPopup from './CentredPopup.vue'

afterEach(() => vi.useRealTimers())

test('a popup fades away in its own time, unless it is shown again meanwhile', async () => {
  vi.useFakeTimers()
  const popup = ref<InstanceType<typeof CentredPopup>>()
  const place = document.createElement('div')
  createApp(() => h(CentredPopup, { ref: popup }, { content: () => '已领取' })).mount(place)
  const after = async (ms: number) => {
    await nextTick()
    await vi.advanceTimersByTimeAsync(ms)
    return place.textContent
  }

  expect(await after(0)).toBe('')
  popup.value!.show()
  expect(await after(0)).toBe('已领取')
  popup.value!.hide()
  expect(await after(200)).toBe('已领取')
  popup.value!.show()
  expect(await after(1000)).toBe('已领取')
  popup.value!.hide()
  expect(await after(400)).toBe('')
})
