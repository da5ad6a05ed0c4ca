import { shallowRef } from 'vue'
import { loadProfile, type UserProfile } from '@/areas/account'
import { failed } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import { resultOf, type CopyKind } from '../requests'

/** The result of a practice or an exam, and whose it is. Without its id there is nothing to show. */
export function useResult({ kind, id }: { kind: CopyKind; id?: number }) {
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
