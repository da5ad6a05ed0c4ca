import { modal } from './overlays'

/**
 * The phone's key-value storage: synchronous, and kept across starts. A key that holds nothing gives `undefined`.
 *
 * Areas declare what their keys hold, so that a reader gets the type its writer promised:
 *
 *     declare module '@/phone/storage' { interface StoredValues { videoTypePlay: 1 | 2 | 3 } }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface StoredValues {}

type Known = keyof StoredValues & string
type Value<K extends string> = K extends Known ? StoredValues[K] : unknown

/** What the browser refuses to keep (storage full or switched off) is at least kept until the app closes. */
const refused = new Map<string, string>()

const fullNotice = {
  title: '无法保存',
  content: '手机存储空间已满或不可用，新的内容只能保留到应用关闭。',
  showCancel: false,
  confirmText: '知道了',
}

function readText(key: string): string | null {
  const text = refused.get(key)
  if (text !== undefined) return text
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

export const storage = {
  get<K extends string>(key: K): Value<K> | undefined {
    const text = readText(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as Value<K>
    } catch {
      return undefined // written by something else, or damaged: as good as nothing
    }
  },

  set<K extends string>(key: K, value: Value<K>): void {
    const text = JSON.stringify(value)
    if (text === undefined) return this.remove(key)
    this.setText(key, text)
  },

  /** For a value that is JSON text already. */
  setText(key: string, text: string): void {
    try {
      localStorage.setItem(key, text)
      refused.delete(key)
    } catch {
      if (!refused.size) void modal(fullNotice)
      refused.set(key, text)
    }
  },

  /** Every key that holds something. */
  keys(): string[] {
    try {
      return [...new Set([...Object.keys(localStorage), ...refused.keys()])]
    } catch {
      return [...refused.keys()]
    }
  },

  remove(key: string): void {
    refused.delete(key)
    try {
      localStorage.removeItem(key)
    } catch {
      // nothing was kept there either
    }
    // By now there may be room for what was refused.
    for (const [waiting, text] of refused) this.setText(waiting, text)
  },
}

export interface StoredRecord<T extends object> {
  /** The record as it is now. Look, but change it only through `change`. */
  readonly value: Readonly<T>
  /** Reads, changes and stores the record in one step, so that no older copy can overwrite a newer one. */
  change(edit: (record: T) => void): void
}

export interface RecordOptions<T> {
  /** Writes the JSON of a record that has a quicker way. */
  toText?: (record: T) => string
  /** Brings what earlier versions of the app have written into the form of today, whenever the record is read. */
  renew?: (record: T) => void
}

/**
 * The one owner of a large stored record. It is parsed once and kept in memory; every change is stored at once.
 * Another window's changes are taken over.
 */
export function storedRecord<T extends object>(
  key: string,
  empty: () => T,
  { toText = JSON.stringify, renew }: RecordOptions<T> = {},
): StoredRecord<T> {
  let text: string | null | undefined
  let record = empty()

  function current(): T {
    const now = readText(key)
    if (now !== text) {
      const stored = storage.get(key)
      record = typeof stored === 'object' && stored !== null ? (stored as T) : empty()
      renew?.(record)
      text = now
    }
    return record
  }

  return {
    get value() {
      return current()
    },
    change(edit) {
      const next = current()
      edit(next)
      storage.setText(key, toText(next))
      text = readText(key)
    },
  }
}
