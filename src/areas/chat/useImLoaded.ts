import { shallowRef, watch } from 'vue'
import type { MessagingFailure } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import type { Reply } from '@/request'
import { store } from '@/store'
import { connected } from '@/store/messaging'
import { useLoaded } from '@/ui/useLoaded'
import { refusalOf } from './refusalOf'

const retryAfterMs = 3000

/**
 * `useLoaded` for the messaging service. It waits for the connection, and loads again by itself when the connection
 * returns and when a reply was lost, but not after a refusal. `failure` says why the last load has failed.
 */
export function useImLoaded<Answer>(
  ask: () => Promise<Answer>,
  options?: Parameters<typeof useLoaded<Answer>>[1],
) {
  const page = usePage()
  const isOnline = () => store.imStatus === 1
  const failure = shallowRef<MessagingFailure>()

  async function askConnected(): Promise<Reply<Answer>> {
    await connected()
    try {
      const answer = await ask()
      failure.value = undefined
      return answer
    } catch (reason) {
      failure.value = reason as MessagingFailure
      return refusalOf(failure.value)
    }
  }
  const loaded = useLoaded<Answer>(askConnected, { ...options, isList: true })

  let callOff = () => {}
  async function load(): Promise<boolean> {
    callOff()
    const isThere = await loaded.load()
    const isLost = !isThere && failure.value?.code === 0
    if (!isLost) return isThere
    callOff()
    callOff = page.later(retryAfterMs, () => isOnline() && void load())
    return isThere
  }
  // Only after the page has loaded it once: until then the state is "loading", too.
  watch(isOnline, online => online && loaded.state.value !== 'loading' && void load())

  return { ...loaded, load, failure }
}
