import { computed, ref } from 'vue'
import type { QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { byId, usePagedList } from '@/ui/usePagedList'
import { searchKnowledge, searchQuestions } from './requests'
import type { KnowledgePoint } from './types'

export type SearchKind = 'questions' | 'knowledge'

/** Searches questions and knowledge points. What was found of one kind stays while the other is shown. */
export function useSearch() {
  const text = ref('')
  const kind = ref<SearchKind>('questions')
  /** What each list was searched for: by the time of its next page something else may be written. */
  const keywords: Record<SearchKind, string> = { questions: '', knowledge: '' }

  const questions = usePagedList<{ lists: QuestionItem[]; more: number }, QuestionItem>(
    page => searchQuestions(keywords.questions, page),
    ({ lists, more }) => ({ rows: lists, more }),
    byId,
  )
  const knowledge = usePagedList<{ list: KnowledgePoint[]; more: number }, KnowledgePoint>(
    page => searchKnowledge(keywords.knowledge, page),
    ({ list, more }) => ({ rows: list, more }),
    byId,
  )
  const list = computed(() => (kind.value === 'questions' ? questions : knowledge))
  /** What the foot of either list says. */
  const foot = ref<'' | '正在加载...' | '没有更多了'>('')

  return {
    text,
    kind,
    questions,
    knowledge,
    list,
    foot,

    /** Blanks alone are a text, too: the service decides what to find for them. */
    search(): void {
      if (!text.value) return toast('请输入关键词再搜索')
      keywords[kind.value] = text.value.trim()
      // Knowledge points stay until the new ones are there.
      if (kind.value === 'questions') void questions.restart()
      else void knowledge.refresh()
    },

    more(): void {
      const { rows, state, more } = list.value
      const isAtEnd = !rows.value.length || state.value === 'ended'
      foot.value = isAtEnd ? '没有更多了' : '正在加载...'
      if (!isAtEnd) void more()
    },
  }
}
