import { ref, type Ref } from 'vue'
import type { Reply } from '@/request'
import { usePagedList, type PagedList } from '@/ui/usePagedList'

interface SearchedList<Row = unknown> extends PagedList<Row> {
  /** What it is narrowed to; nothing before anybody has searched. */
  word: Readonly<Ref<string | undefined>>
  /** Begins anew with what a word is found in, or with everything. */
  search(word: string): Promise<void>
}

/** A paged list that can be searched: all of its pages are asked for with the word that the first one was. */
export function useSearchedList<Answer, Row>(
  load: (wanted: { page: number; keyword?: string }) => Promise<Reply<Answer>>,
  read: (answer: Answer, page: number) => { rows: readonly Row[]; more: boolean | number | undefined },
): SearchedList<Row> {
  const word = ref<string>()
  const list = usePagedList(page => load({ page, keyword: word.value || undefined }), read)
  return {
    ...list,
    word,
    search(wanted) {
      word.value = wanted
      return list.restart()
    },
  }
}
