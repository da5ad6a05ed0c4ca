import { computed, ref, type ComputedRef } from 'vue'
import { usePage } from '@/phone/pages'
import { store } from '@/store'

const colors = { light: '255, 255, 255', dark: '31, 31, 31' }

/** Background of a header over a page's top picture: clear at first, opaque once scrolled by `distance` px. */
export function useHeaderFade(distance = 70): ComputedRef<string> {
  const opacity = ref(0)
  usePage().onScroll(top => (opacity.value = Math.min(1, top / distance)))
  return computed(() => `rgba(${colors[store.theme]}, ${opacity.value})`)
}
