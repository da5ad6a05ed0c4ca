import type { Id } from '@/areas/question'
import { storage } from '@/phone/storage'
import { noCopy, type Kept } from './versions'

/**
 * Earlier versions of the app had three more records: of answers that the service's copy lacked, of an exam's seconds
 * that it lacked, and of copies to be removed. Calls `mark` with what they say of each chapter, such as "practice 12",
 * and deletes them.
 */
export function takeEarlierMarks(
  userId: Id | undefined,
  mark: (place: string, marks: Omit<Kept, 'lists'>) => void,
): void {
  const keys = ['Unsent', 'Time', 'OldCopies'].map(word => `examCache${word}${userId}`)
  const records = keys.map(key => storage.get<string>(key) as Record<string, unknown> | undefined)
  if (!records.some(Boolean)) return
  const [unsent = {}, times = {}, oldCopies = {}] = records
  for (const place of new Set([unsent, times, oldCopies].flatMap(Object.keys))) {
    const unseen = unsent[place] as string[] | undefined
    const copy = oldCopies[place] ? 'handedIn' : unseen && noCopy
    mark(place, { copy, unseen, seconds: times[place] as number | undefined })
  }
  keys.forEach(key => storage.remove(key))
}
