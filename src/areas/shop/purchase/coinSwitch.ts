import { ref, type Ref } from 'vue'
import { device } from '@/phone/device'
import { failed } from '@/request'
import { coinSwitches } from '../requests'
import type { CoinSwitches } from '../types'

/** Kinds of goods as routes number them (`payType`), and the switch of each. */
const switches: Record<string, keyof CoinSwitches> = {
  1: 'exam_course_ios_pay',
  2: 'video_course_ios_pay',
  6: 'material_ios_pay',
  11: 'ios_pay',
  12: 'chapter_ios_pay',
}

/** Whether this kind of goods is paid with coins here. On iPhones the service says so; `known` saves asking it. */
export function usePaysWithCoins(payType: string | number | undefined, known?: string): Ref<boolean> {
  const isOn = ref(device.platform === 'ios' && known === 'on')
  const name = switches[payType ?? '']
  async function ask(entry: keyof CoinSwitches): Promise<void> {
    const reply = await coinSwitches()
    if (!failed(reply)) isOn.value = reply[entry] === 'on'
  }
  if (device.platform === 'ios' && !known && name) void ask(name)
  return isOn
}
