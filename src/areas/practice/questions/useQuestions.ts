import { watch } from 'vue'
import { shapeOf, useHandIn, useAnswering, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { redirectTo, usePage } from '@/phone/pages'
import { failed } from '@/request'
import { changed } from '@/store/changes'
import { session } from '@/store/session'
import { idsIn } from '@/utils/idOf'
import { chapterAnswers, workOn } from '../chapterAnswers'
import { onSheet, sheetQuestions } from '../sheetQuestions'
import { chapterFilters } from '../filterCache'
import type { QuestionsKind } from './kinds'
import { loadQuestions } from './lastQuestions'
import type { Chapter } from './requests'

/** The questions of a page, answered as its row says. */
export function useQuestions(kind: QuestionsKind) {
  const page = usePage()
  const { year, day } = page.query
  const { curId, chapter_id } = idsIn(page.query)
  const userId = session.user?.id
  const filters = kind.card && chapterFilters(kind.card, userId, chapter_id ?? 0)
  const sheet = kind.card && sheetQuestions(userId, curId)
  const answers = chapterAnswers(userId, kind.section, chapter_id ?? null, kind.byYear ? year : undefined)
  /** What the person chose on the card for questions answered rightly. */
  const auto_del = (filters?.selected('消错') ?? 0) as 0 | 1

  const questions = useAnswering<Chapter>({
    work: workOn(kind.section, chapter_id ?? day, kind.byYear ? year : undefined),
    async load() {
      const reply = await (filters
        ? loadQuestions(kind.load, page.query, filters.fields, userId)
        : kind.load(page.query, {})) // once a daily set is handed in, its day may go on with other questions
      if (failed(reply)) return reply
      if (reply.chapter) page.title.value = reply.chapter.name
      return { info: reply.chapter, lists: onSheet(reply.lists, sheet) }
    },
    rule: kind.rule,
    keeper: kind.keeper?.(answers, page.query),
    startId: curId,
    choicesOnly: kind.choicesOnly,
    emptyText: kind.emptyText,
  })

  Object.assign(page.choices, kind.begun)
  // They also come back to the question they were at, if the card has opened one.
  if (curId) watch(questions.slots.current, now => now && (page.choices.curId = String(now.id)))

  const handIn = useHandIn(questions, {
    send: (exams, seconds) =>
      kind.submit!({
        exams,
        chapter_id,
        exam_time: chapter_id === undefined ? undefined : kind.isTimed ? Math.floor(seconds / 60) : 1,
        ...(kind.byYear && { year: year ?? '', auto_del }),
        day,
      }),
    showResult: (reply, times) =>
      void redirectTo(kind.result!, { result_id: reply?.result_id ?? reply?.id, chapter_id, times, year }),
    changes: kind.isCounted ? ['chapters'] : [],
  })

  return {
    questions,

    handIn,

    confirm(question: QuestionItem): void {
      const shape = shapeOf(question)
      if (questions.confirm(question)) {
        if (shape === 'text' && kind.quiet !== 'shortAnswer') changed('questions')
        return
      }
      const reminder = shape === 'text' ? '请填写内容后再确认！' : kind.reminders?.[shape]
      if (reminder) toast(reminder)
    },
  }
}
