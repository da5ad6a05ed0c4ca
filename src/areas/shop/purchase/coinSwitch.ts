import { ref, type Ref } from 'vue'
import { device } from '@/phone/device'
import { failed } from '@/request'
import { coinSwitches, paymentMethods } from '../requests'
import type { CoinSwitches } from '../types'

/** The switch for each kind of goods, by the number that routes have for it (`payType`). */
const switches: Record<string, keyof CoinSwitches> = {
  1: 'exam_course_ios_pay',
  2: 'video_course_ios_pay',
  6: 'material_ios_pay',
  11: 'ios_pay',
  12: 'chapter_ios_pay',
}

/**
 * Whether this kind of goods is paid with coins on this phone. For iPhones the service decides: until its reply the value
 * is undefined. Pass `known` if the page already has the answer.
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
    isOn.value = !failed(reply) && reply?.[entry] === 'on'
  }
  if (mustAsk) void ask(mustAsk)
  return isOn
}

/** Newer goods have no switch. They are paid with coins if that is the first way to pay that the service offers. */
export function useStartsWithCoins(id: number | undefined, kind: number): Ref<boolean> {
  const isOn = ref(false)
  async function ask(): Promise<void> {
    const reply = await paymentMethods(id, kind)
    isOn.value = !failed(reply) && reply?.ios_default_payment === 3
  }
  if (device.platform === 'ios') void ask()
  return isOn
}
