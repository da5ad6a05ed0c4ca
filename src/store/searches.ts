import { storedRecord } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** What was searched for, the newest last: on the search pages, and among the groups of classes. */
    searchRrcord: string[]
    keywordClass: string[]
  }
}

/** What the person searched for at one place. Each change is stored at once. */
export function searchesAt(place: 'searchRrcord' | 'keywordClass') {
  const searches = storedRecord<string[]>(place, () => [])
  return {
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
}
