import { watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'
import type { Thread } from './thread'

/** Comments are loaded after this time, so not for questions that are only swiped past. */
const lookAfterMs = 200
/** Comments count as out of sight up to this distance from the lower edge of the screen. */
const hiddenPx = 120

/**
 * The first comments load as soon as their question is in view, if they can be seen there. Otherwise the question is
 * read from its top, and they load when the person has come to its end.
 */
export function useFirstLook(
  block: Readonly<Ref<HTMLElement | null>>,
  /** The comments under the question in view; `null` under its neighbours. */
  inView: () => Thread | null,
): void {
  const page = usePage()

  function look(thread: Thread, hasArrived: boolean): void {
    if (thread.list.rows.value.length) return
    if (block.value!.getBoundingClientRect().top < window.innerHeight - hiddenPx) thread.readOn()
    else if (hasArrived) block.value!.closest('.question-slide')?.scrollTo({ top: 0 })
  }

  watch(
    inView,
    (thread, before, onCleanup) => {
      // The block appears when its question is answered. Then the person is here already, and stays where they are.
      const hasArrived = before !== undefined
      if (thread) onCleanup(page.later(lookAfterMs, () => look(thread, hasArrived)))
    },
    { immediate: true },
  )
}
