import { shallowReactive } from 'vue'
import { toast } from '@/phone/overlays'
import type { Target } from './targets'

/** A message can be forwarded to this many at once. */
const most = 60

/** The chosen receivers by key, in the order in which they were ticked. */
export function useReceivers(tooMany: () => string) {
  const marks = shallowReactive(new Map<string, Target>())
  return {
    marks: marks as ReadonlyMap<string, Target>,
    toggle(target: Target): void {
      if (marks.delete(target.key)) return
      if (marks.size < most) marks.set(target.key, target)
      else toast(tooMany(), 2000)
    },
    clear: () => marks.clear(),
  }
}
