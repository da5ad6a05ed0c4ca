import { ref, type Ref } from 'vue'
import { device } from '@/phone/device'
import { failed } from '@/request'
import { coinSwitches, paymentMethods } from '../requests'
import type { CoinSwitches } from '../types'

/** Kinds of goods as routes number them (`payType`), and the switch of each. */
const switches: Record<string, keyof CoinSwitches> = {
  1: 'exam_course_ios_pay',
  2: 'video_course_ios_pay',
  6: 'material_ios_pay',
  11: 'ios_pay',
  12: 'chapter_ios_pay',
}

/**
 * Whether this kind of goods is paid with coins here. On iPhones the service says so, and until then it isn't known;
 * `known` saves asking it.
 */
export function usePaysWithCoins(
  payType: string | number | undefined,
  known?: string,
): Ref<boolean | undefined> {
  const name = switches[payType ?? '']
  const mustAsk = device.platform === 'ios' && !known && name
  const isOn = ref(mustAsk ? undefined : device.platform === 'ios' && known === 'on')
  async function ask(entry: keyof CoinSwitches): Promise<void> {
    const reply = await coinSwitches()
    isOn.value = !failed(reply) && reply[entry] === 'on'
  }
  if (mustAsk) void ask(mustAsk)
  return isOn
}

/** Newer goods have no switch: there coins are the way to pay that is offered first. */
export function useStartsWithCoins(id: string | undefined, kind: number): Ref<boolean> {
  const isOn = ref(false)
  async function ask(): Promise<void> {
    const reply = await paymentMethods(id, kind)
    isOn.value = !failed(reply) && reply.ios_default_payment === 3
  }
  if (device.platform === 'ios') void ask()
  return isOn
}
