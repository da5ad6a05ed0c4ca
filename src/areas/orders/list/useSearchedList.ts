import { ref, type Ref } from 'vue'
import type { Reply } from '@/request'
import { usePagedList, type EditableList, type ReadPage } from '@/ui/usePagedList'

interface SearchedList<Row = unknown> extends EditableList<Row> {
  /** The word that the list was searched for, if any. */
  word: Readonly<Ref<string | undefined>>
  /** Loads the list anew. An empty word finds everything. */
  search(word: string): Promise<void>
}

/** A paged list that can be searched. */
export function useSearchedList<Answer, Row>(
  load: (wanted: { page: number; keyword?: string }) => Promise<Reply<Answer>>,
  read: ReadPage<Answer, Row>,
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
