import { watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import { enterDialog } from './enterDialog'

/**
 * For popups and whatever else is open over a page: the phone's back key closes it first, and only then the page. A dialog
 * takes the focus meanwhile.
 */
export function closeOnBack(shown: Ref<boolean>): void
export function closeOnBack(shown: () => boolean, close: () => void): void
export function closeOnBack(
  shown: Ref<boolean> | (() => boolean),
  close: () => void = () => ((shown as Ref<boolean>).value = false),
): void {
  const { popups } = usePage()
  watch(
    shown,
    (open, _, onCleanup) => {
      if (!open) return
      popups.add(close)
      const leave = enterDialog()
      onCleanup(() => {
        popups.delete(close)
        leave()
      })
    },
    { immediate: true, flush: 'sync' },
  )
}
