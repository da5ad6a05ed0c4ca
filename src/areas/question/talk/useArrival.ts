import { onScopeDispose, watch, type Ref } from 'vue'
import { usePage } from '@/phone/pages'

/** Who only passes by, on the way to another question, needs nothing. */
const patience = 200

/** Calls `arrived` each time the element has come into view and stays there for a moment. */
export function useArrival(element: Readonly<Ref<Element | null>>, arrived: () => void): void {
  const page = usePage()
  let callOff = () => {}
  const observer = new IntersectionObserver(([entry]) => {
    callOff()
    if (entry!.isIntersecting) callOff = page.later(patience, arrived)
  })
  watch(element, (now, before) => {
    if (before) observer.unobserve(before)
    if (now) observer.observe(now)
  })
  onScopeDispose(() => {
    callOff()
    observer.disconnect()
  })
}
