import { storedRecord } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** What was searched for, the newest last. */
    searchRrcord: string[]
  }
}

const searches = storedRecord<string[]>('searchRrcord', () => [])

/** What the person searched for, on all search pages. Each change is stored at once. */
export const history = {
  get all(): readonly string[] {
    return [...searches.value]
  },
  add(keyword: string): void {
    if (!searches.value.includes(keyword)) searches.change(all => void all.push(keyword))
  },
  remove(keyword: string): void {
    searches.change(all => void all.splice(all.indexOf(keyword), 1))
  },
  clear(): void {
    searches.change(all => void (all.length = 0))
  },
}
