import { watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { store } from '@/store'

/** Has loaded again what failed: once the messaging is connected, and for who comes back to the page. */
export function askAgain(state: Readonly<Ref<string>>, load: () => unknown): void {
  const again = () => void (state.value === 'failed' && load())
  watch(() => store.imStatus === 1, again)
  usePage().onReturn(again)
}
