import { computed, ref } from 'vue'
import { device } from '@/phone/device'
import { usePage } from '@/phone/pages'
import { useLoaded } from '@/ui/useLoaded'
import { paymentMethods } from '../requests'
import type { PaymentMethod, PaymentMethods } from '../types'
import { payWays } from './payWays'

const isCoins = (type?: PaymentMethod['type']) => type !== undefined && payWays[type]?.way === 'coins'

/** The ways to pay on this kind of phone, and the preselected one. */
export function methodsOn(
  platform: typeof device.platform,
  takesCoins: boolean,
  reply?: Partial<PaymentMethods>,
): { methods: PaymentMethod[]; usual?: PaymentMethod } {
  const isApple = platform === 'ios'
  const offered = (isApple ? reply?.ios_payment : reply?.android_payment) ?? []
  const all = offered.filter(({ type }) => type in payWays) // a newer app may know more of them
  const type = isApple ? reply?.ios_default_payment : reply?.android_default_payment
  const methods = takesCoins ? all : all.filter(method => !isCoins(method.type))
  const lacksUsual = !takesCoins && isCoins(type)
  return { methods, usual: lacksUsual ? methods[0] : methods.find(method => method.type === type) }
}

/** The ways to pay that the service offers, for the person to choose one from. */
export function usePayMethods(id: number | undefined, kind: number, takesCoins: boolean) {
  const loaded = useLoaded(() => paymentMethods(id, kind))
  void loaded.load()
  const offered = computed(() => methodsOn(device.platform, takesCoins, loaded.data.value))
  const chosen = usePage().choice('method')
  const isChoosing = ref(false)

  return {
    loaded,
    methods: computed(() => offered.value.methods),
    /** Undefined until the service has named a usual one or the person has chosen. */
    method: computed(
      () => offered.value.methods.find(({ type }) => String(type) === chosen.value) ?? offered.value.usual,
    ),
    isChoosing,
    ask(): void {
      isChoosing.value = true
      if (!offered.value.methods.length && !loaded.isLoading.value) void loaded.load()
    },
    choose(method: PaymentMethod): void {
      chosen.value = String(method.type)
      isChoosing.value = false
    },
  }
}

export type PayMethods = ReturnType<typeof usePayMethods>
