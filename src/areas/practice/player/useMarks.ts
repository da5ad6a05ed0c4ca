import type { QuestionItem, Session } from '@/areas/question'
import { usePage } from '@/phone/pages'
import { isDone, type Reply } from '@/request'
import { changed } from '@/store/changes'
import { session } from '@/store/session'
import { showWork } from '@/ui/atWork'
import type { once } from '@/utils/once'
import { chapterAnswers } from '../answerCache'
import type { Player } from './players'
import { collect, master, takeOutOfWrong, type Chapter } from './requests'

const flip = (mark = 0) => (mark ? 0 : 1)

/** Marks the question in view as collected or mastered, or takes it out of its book. */
export function useMarks(player: Player, { slots, info, load }: Session<Chapter>, guard: typeof once) {
  const { chapter_id, year = '' } = usePage().query
  const userId = session.user?.id

  /** Whether the service agreed: then the cards are out of date. */
  function agreed(reply: Reply<unknown>, isQuiet = false): boolean {
    if (!isDone(reply)) return false
    if (!isQuiet) changed('questions')
    return true
  }

  const about = ({ id: exam_id }: QuestionItem) => ({ exam_id, course_id: info.value?.course_id })

  return {
    /** The mark changes when the service agrees. */
    collect: guard(async () => {
      const question = slots.current.value!
      const reply = await showWork(collect({ ...about(question), chapter_id }))
      if (agreed(reply, player.quiet === 'collect')) question.collect_status = flip(question.collect_status)
    }),

    /** The mark changes at once, and back when the service doesn't agree. */
    async master(): Promise<void> {
      const question = slots.current.value!
      question.grasp_status = flip(question.grasp_status)
      const reply = await master({ ...about(question), chapter_id: info.value?.id })
      if (!agreed(reply, player.quiet === 'grasp')) question.grasp_status = flip(question.grasp_status)
    },

    /** Answers whether the question has left its book. */
    async takeOut(question: QuestionItem): Promise<boolean> {
      const { mongodb_id } = question
      const reply = await takeOutOfWrong({ mongodb_id, year, chapter_id: info.value?.id })
      if (!agreed(reply)) return false
      slots.remove(question)
      if (player.forgetsIn) {
        chapterAnswers(userId, player.forgetsIn, chapter_id ?? null, year).forget(question.id)
      }
      if (!slots.lists.value.length) void load()
      return true
    },
  }
}
