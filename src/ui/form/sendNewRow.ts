import { failed, isDone, isDoneAfterAll, type Reply } from '@/request'
import { draft } from '@/store/drafts'

interface Rows {
  list?: readonly { content: string }[] | null
}

/**
 * Sends a text that becomes a row of a list, and answers whether it has arrived. A lost reply leaves that open, and
 * another attempt might make two of it: so the list is asked whether it has one row more that says the same. As long as
 * the list does not tell, either, the next attempt begins with this question, also when the app was closed meanwhile.
 */
export async function sendNewRow(
  subject: string,
  text: string,
  rows: () => Promise<Reply<Rows | null>>,
  send: () => Promise<Reply<unknown>>,
): Promise<boolean> {
  /** The text whose fate is open, and how many rows said the same before. */
  const open = draft<readonly unknown[]>(`${subject} open`, undefined, [])

  async function count(): Promise<number | undefined> {
    const reply = await rows()
    if (failed(reply)) return reply && 0 // a list that can't be had stops nobody
    return reply?.list?.filter(({ content }) => content === text).length ?? 0
  }

  const before = await count()
  if (before === undefined) return isDone(before)
  const [tried, earlier] = open.value
  let hasArrived = tried === text && before > Number(earlier)
  if (!hasArrived) {
    open.value = [text, before]
    let after: number | undefined = before
    hasArrived = await isDoneAfterAll(
      await send(),
      async () => (after = await count()) !== undefined && after > before,
    )
    if (after === undefined) return false
  }
  open.value = []
  return hasArrived
}
