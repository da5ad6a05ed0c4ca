import { customRef, type Ref } from 'vue'
import { dateFormat } from '@/utils/dates'
import { appLife } from './lifecycle'

const now = () => dateFormat(new Date(), 'yyyy-MM-dd')

/**
 * The day that it is, such as "2027-01-31". The app stays open over midnight, or waits in the background for days: what
 * shows this, or a time told from it, changes with it.
 */
export const today: Readonly<Ref<string>> = customRef((track, trigger) => {
  let shown = now()
  function look(): void {
    if (shown === now()) return
    shown = now()
    trigger()
  }
  appLife.on('show', look)
  // Days end with a minute. A timer that ran every second would keep the processor awake on every page.
  function lookEachMinute(): void {
    look()
    setTimeout(lookEachMinute, 60_000 - (Date.now() % 60_000))
  }
  lookEachMinute()
  return { get: () => (track(), now()), set() {} }
})
