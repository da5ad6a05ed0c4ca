import { useHandIn, useSession, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { redirectTo, usePage } from '@/phone/pages'
import { failed } from '@/request'
import { changed } from '@/store/changes'
import { session } from '@/store/session'
import { chapterAnswers, onSheet, sheetQuestions } from '../answerCache'
import { chapterFilters } from '../filterCache'
import type { Player } from './players'
import * as requests from './requests'

/** The answering session of a player, made from its row. */
export function usePlayer(player: Player) {
  const page = usePage()
  const { curId, chapter_id, year, day } = page.query
  const userId = session.user?.id
  const filters = player.card && chapterFilters(player.card, userId, chapter_id ?? '')
  const sheet = player.card && sheetQuestions(userId)
  const answers = chapterAnswers(userId, player.section, chapter_id ?? null, player.byYear ? year : undefined)
  /** What the person chose on the card for questions answered rightly. */
  const auto_del = (filters?.selected('消错') ?? 0) as 0 | 1

  const questions = useSession<requests.Chapter>({
    work: `${player.section} ${chapter_id ?? day}${player.byYear ? ` ${year}` : ''}`,
    async load() {
      const reply = await player.load(page.query, filters?.fields ?? {})
      if (failed(reply)) return reply
      if (reply.chapter) page.title.value = reply.chapter.name
      return { info: reply.chapter, lists: onSheet(reply.lists, sheet) }
    },
    rule: player.rule,
    keeper: player.keeper?.(answers, page.query),
    startId: curId,
    choicesOnly: player.choicesOnly,
    emptyText: player.emptyText,
  })

  const handIn = useHandIn(questions, {
    send: (exams, seconds) =>
      requests.handIn(player.submit!, {
        exams,
        chapter_id,
        exam_time: chapter_id === undefined ? undefined : player.isTimed ? Math.floor(seconds / 60) : 1,
        ...(player.byYear && { year: year ?? '', auto_del }),
        day,
      }),
    showResult: (reply, times) =>
      void redirectTo(player.result!, { result_id: reply?.result_id ?? reply?.id, chapter_id, times, year }),
    changes: player.isCounted ? ['chapters'] : [],
  })

  return {
    questions,

    handIn,

    confirm(question: QuestionItem): void {
      const isText = question.type === 5
      if (questions.confirm(question)) {
        if (isText && player.quiet !== 'shortAnswer') changed('questions')
        return
      }
      const reminder = isText ? '请填写内容后再确认！' : player.reminders?.[question.type]
      if (reminder) toast(reminder)
    },
  }
}
