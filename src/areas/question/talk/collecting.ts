import { api, failed, post, type Reply } from '@/request'
import type { Subject } from './types'

/**
 * Collects a question, or no longer: `wanted` is what the person sees their tap do. Tells whether it is collected now.
 * The service only ever turns the mark over, and may have done so before, without a word arriving or for another phone:
 * then it is turned back.
 */
export async function setCollected(subject: Subject, wanted: boolean): Promise<Reply<boolean>> {
  async function turnOver(): Promise<Reply<boolean>> {
    const reply = await post<{ type?: number | boolean | null } | null>(api.talkCollectAction, subject)
    return failed(reply) ? reply : Boolean(reply?.type ?? wanted)
  }
  const isCollected = await turnOver()
  return failed(isCollected) || isCollected === wanted ? isCollected : turnOver()
}
