import { usePage } from '@/phone/pages'
import { isDone, type Reply } from '@/request'
import { changed, type Change } from '@/store/changes'
import { forService } from '../record'
import type { SentAnswer } from '../types'
import { handInOnce, isUnderWay } from './handIns'
import type { Answering } from './useAnswering'

export interface HandIn<Answer> {
  send(exams: SentAnswer[], seconds: number): Promise<Reply<Answer>>
  /** Opens what came of it in place of the page. It is called when the page is seen. */
  showResult(answer: Answer, seconds: number): void
  /** What other pages show anew once the work has arrived. */
  changes?: readonly Change[]
}

/** Hands in what was answered, once, and makes room for the result. Answers whether the work has arrived. */
export function useHandIn<Answer>(
  { work, slots, exams, clock, confirmAll, handIn }: Answering,
  { send, showResult, changes = [] }: HandIn<Answer>,
): () => Promise<boolean> {
  const page = usePage()
  return async () => {
    if (isUnderWay(work)) return false
    confirmAll()
    let seconds = 0
    const sendAll = () => send(forService(slots.lists.value, exams), (seconds = clock.seconds.value))
    const reply = await handInOnce(work, () => handIn(sendAll))
    if (!isDone(reply)) return false
    // It has arrived, also where the answer says nothing: a fault here would have it handed in again.
    const show = () => showResult(reply ?? ({} as Answer), seconds)
    if (page.closed) changed('questions')
    else if (page.onTop) show()
    else page.onShow(show)
    changes.forEach(changed)
    return true
  }
}
