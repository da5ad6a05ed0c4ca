import { storedRecord } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The words that were searched for, the newest last: on the search pages, and in the groups of classes. */
    searchRrcord: string[]
    keywordClass: string[]
  }
}

/** The earlier searches at one place. */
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
