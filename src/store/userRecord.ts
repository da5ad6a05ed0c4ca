import { storage, storedRecord, type StoredRecord } from '@/phone/storage'
import type { LoginUser } from './session'

const records = new Map<string, StoredRecord<object>>()

/**
 * A stored record of one user. It is shared by all callers, so that it is parsed only once. Without a user it isn't
 * stored.
 */
export function userRecord<T extends object>(
  word: string,
  userId: LoginUser['id'] | undefined,
  empty: () => T,
  toText?: (record: T) => string,
): StoredRecord<T> {
  if (userId === undefined) return unkept(empty())
  const key = word + userId
  const record = records.get(key) ?? storedRecord(key, empty, toText)
  records.set(key, record)
  return record as StoredRecord<T>
}

/** Deletes all records of a user: their keys end with the id. A digit before it makes it the end of a longer id. */
export function removeRecords(userId: LoginUser['id']): void {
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
