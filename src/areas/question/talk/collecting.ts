import { api, failed, post, type Reply } from '@/request'
import type { QuestionIds } from './types'

/**
 * Collects a question, or removes it from the collection, as `wanted`. Answers whether it is collected now. The service can
 * only toggle the mark. After a lost reply, or a tap on another phone, that gives the opposite of what the person wants:
 * then it is toggled once more.
 */
export async function setCollected(ids: QuestionIds, wanted: boolean): Promise<Reply<boolean>> {
  async function toggle(): Promise<Reply<boolean>> {
    const reply = await post<{ type?: number | boolean | null } | null>(api.talkCollectAction, ids)
    return failed(reply) ? reply : Boolean(reply?.type ?? wanted)
  }
  const isCollected = await toggle()
  return failed(isCollected) || isCollected === wanted ? isCollected : toggle()
}
