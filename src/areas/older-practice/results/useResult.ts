import { shallowRef } from 'vue'
import { loadProfile, type UserProfile } from '@/areas/account'
import type { Id } from '@/areas/question'
import { failed } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import { resultOf, type CopyKind } from '../requests'

interface HandedIn {
  kind: CopyKind
  /** Of the result. Without it there is nothing to show. */
  id?: Id
}

/** The result of a practice or an exam, and whose it is. */
export function useResult({ kind, id }: HandedIn) {
  const person = shallowRef<Pick<UserProfile, 'avatar' | 'nickname'>>()
  const result = useLoaded(() => resultOf(kind, id!))

  async function loadPerson(): Promise<void> {
    const reply = await loadProfile()
    if (!failed(reply)) person.value = reply?.info
  }

  const isComplete = Boolean(id)
  if (isComplete) void Promise.all([result.load(), loadPerson()])
  return { isComplete, person, result }
}
