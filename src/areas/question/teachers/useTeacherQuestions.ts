import { watch } from 'vue'
import { usePage } from '@/phone/pages'
import { usePagedList } from '@/ui/usePagedList'
import { askedTeachers } from './requests'
import type { AskQuestionProps } from './types'

const limit = 50

/** What the teachers were asked about this, as the newest visit to the page finds it. */
export function useTeacherQuestions(about: () => AskQuestionProps) {
  const list = usePagedList(
    page => askedTeachers(about(), page, limit),
    ({ list: rows }) => ({ rows, more: rows.length === limit }),
    ({ _id }) => _id,
  )
  watch(
    () => about().obj_id,
    () => void list.restart(),
    { immediate: true },
  )
  // The person may have asked something meanwhile, or seen an answer.
  usePage().onShow(() => void list.renew())
  return list
}
