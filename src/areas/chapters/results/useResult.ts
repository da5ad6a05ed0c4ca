import { shallowRef, watch } from 'vue'
import { loadProfile, type UserProfile } from '@/areas/account'
import type { Id } from '@/areas/question'
import { failed } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import { removeCopy, resultOf, type CopyKind } from '../requests'

interface HandedIn {
  kind: CopyKind
  /** Of the result. Without it there is nothing to show. */
  id?: Id
  chapterId?: Id
  /** The person comes from the submit: what was kept of the unfinished work has had its time. */
  isNew: boolean
}

/** The result of a practice or an exam, and whose it is. */
export function useResult({ kind, id, chapterId, isNew }: HandedIn) {
  const person = shallowRef<Pick<UserProfile, 'avatar' | 'nickname'>>()
  const result = useLoaded(() => resultOf(kind, id!))

  watch(result.data, () => isNew && chapterId && void removeCopy(kind, chapterId), { once: true })

  async function loadPerson(): Promise<void> {
    const reply = await loadProfile()
    if (!failed(reply)) person.value = reply?.info
  }

  const isComplete = Boolean(id)
  if (isComplete) void Promise.all([result.load(), loadPerson()])
  return { isComplete, person, result }
}
