import { storage, storedRecord, type StoredRecord } from '@/phone/storage'
import type { LoginUser } from './session'

const records = new Map<string, StoredRecord<object>>()

/**
 * The record that storage keeps for a person: the same one for everybody who asks, so that it is parsed once.
 * Without a person it lasts as long as who asked for it.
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

/** Throws away every record of a person. With a digit before it, an id is somebody else's. */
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
