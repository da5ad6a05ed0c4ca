import { failed, type Reply } from '@/request'
import * as requests from '../requests'
import type { PaperSet, PapersReply } from '../types'

/** The sets of papers, and the papers of one of them. Without any set there is no `info`. */
export interface ShownPapers extends Partial<PapersReply> {
  sets: readonly PaperSet[]
  setId?: number
  lists: PapersReply['lists']
}

/** A refusal means that there is nothing to show. Only a lost reply is a failure. */
const orNothing = <T extends object>(reply: Reply<T>): Partial<T> | undefined =>
  failed(reply) ? reply && {} : reply

/** Loads one of the known `sets`; without them, the first one there is. */
export async function loadPapers(
  setId?: number,
  sets?: readonly PaperSet[],
): Promise<ShownPapers | undefined> {
  const known = sets ?? (await readSets())
  const id = setId ?? known?.[0]?.id
  if (!known || id === undefined) return known && { sets: known, lists: [] }
  const reply = orNothing(await requests.papersOf(id))
  return reply && { ...reply, sets: known, setId: id, lists: reply.lists ?? [] }
}

async function readSets(): Promise<readonly PaperSet[] | undefined> {
  const reply = orNothing(await requests.paperSets())
  return reply && (reply.lists ?? [])
}
