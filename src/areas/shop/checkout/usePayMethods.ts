import { computed, ref } from 'vue'
import { device } from '@/phone/device'
import { useLoaded } from '@/ui/useLoaded'
import { paymentMethods } from '../requests'
import type { PaymentMethod } from '../types'

const coins = 3

/** The ways to pay that the service offers here, for the person to choose one from. */
export function usePayMethods(id: string | undefined, kind: number, takesCoins: boolean) {
  const loaded = useLoaded(() => paymentMethods(id, kind))
  void loaded.load()

  const offer = computed(() => {
    const { android_payment, ios_payment, android_default_payment, ios_default_payment } =
      loaded.data.value ?? {}
    return device.platform === 'android'
      ? { methods: android_payment ?? [], usual: android_default_payment }
      : { methods: ios_payment ?? [], usual: ios_default_payment }
  })
  const methods = computed(() => offer.value.methods.filter(({ type }) => takesCoins || type !== coins))
  const usual = computed(() =>
    !takesCoins && offer.value.usual === coins
      ? methods.value[0]
      : methods.value.find(({ type }) => type === offer.value.usual),
  )

  const chosen = ref<PaymentMethod>()
  const isChoosing = ref(false)
  return {
    loaded,
    methods,
    /** None as long as the service has named none. */
    method: computed(() => chosen.value ?? usual.value),
    isChoosing,
    ask(): void {
      isChoosing.value = true
      if (!methods.value.length && !loaded.isLoading.value) void loaded.load()
    },
    choose(method: PaymentMethod): void {
      chosen.value = method
      isChoosing.value = false
    },
  }
}

export type PayMethods = ReturnType<typeof usePayMethods>
