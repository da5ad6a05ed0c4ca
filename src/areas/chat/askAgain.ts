import { watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { store } from '@/store'

/** Repeats a failed load when the messaging is connected again, and when the person returns to the page. */
export function askAgain(state: Readonly<Ref<string>>, load: () => unknown): void {
  const again = () => void (state.value === 'failed' && load())
  watch(() => store.imStatus === 1, again)
  usePage().onReturn(again)
}
