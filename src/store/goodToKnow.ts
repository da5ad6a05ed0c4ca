import type { Reply } from '@/request'
import { notThere } from './sendOnce'

/** What had no reply when it was asked last. */
const unheard = new Set<string>()

/** Without a reply twice in a row it counts as refused: nobody's work waits for ever for what is only good to know. */
export async function goodToKnow<Answer>(
  name: string,
  asked: Promise<Reply<Answer>>,
): Promise<Reply<Answer>> {
  const reply = await asked
  if (reply === undefined && unheard.has(name)) return notThere
  if (reply === undefined) unheard.add(name)
  else unheard.delete(name)
  return reply
}
