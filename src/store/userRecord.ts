import { storage, storedRecord, type RecordOptions, type StoredRecord } from '@/phone/storage'
import { guestBefore, type LoginUser } from './session'

const records = new Map<string, StoredRecord<object>>()

interface Options<T> extends RecordOptions<T> {
  /**
   * Somebody has done this as a guest, and signed in to an account since: adds it to the account's record. Without it, the
   * guest's record stays with the guest.
   */
  join?: (record: T, guests: T) => unknown
}

/**
 * A stored record of one user. It is shared by all callers, so that it is parsed only once. Without a user it isn't
 * stored.
 */
export function userRecord<T extends object>(
  word: string,
  userId: LoginUser['id'] | undefined,
  empty: () => T,
  { join, ...options }: Options<T> = {},
): StoredRecord<T> {
  if (userId === undefined) return unkept(empty())
  const key = word + userId
  const record = (records.get(key) ?? storedRecord(key, empty, options)) as StoredRecord<T>
  records.set(key, record)
  const guest = join && guestBefore(userId)
  const theirs = guest !== undefined && storage.get<string>(word + guest)
  if (theirs) {
    options.renew?.(theirs as T)
    record.change(own => void join!(own, theirs as T))
    storage.remove(word + guest)
  }
  return record
}

/**
 * Deletes all records of a user, and what they have left as a guest: their keys end with the id. A digit before it makes it
 * the end of a longer id.
 */
export function removeRecords(userId: LoginUser['id']): void {
  const guest = guestBefore(userId)
  if (guest !== undefined) removeRecords(guest)
  const id = String(userId)
  const isTheirs = (key: string) => key.endsWith(id) && !/\d/.test(key.at(-id.length - 1) ?? '')
  storage
    .keys()
    .filter(isTheirs)
    .forEach(key => storage.remove(key))
}

function unkept<T extends object>(value: T): StoredRecord<T> {
  return { value, change: edit => edit(value) }
}
