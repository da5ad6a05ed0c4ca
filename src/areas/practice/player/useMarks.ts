import type { QuestionItem } from '@/areas/question'
import { modal } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { isDone, type Reply } from '@/request'
import { session } from '@/store/session'
import type { once } from '@/utils/once'
import { chapterAnswers } from '../answerCache'
import type { Player } from './players'
import { collect, master, takeOutOfWrong } from './requests'
import type { Questions } from './useQuestions'

const flip = (mark = 0) => (mark ? 0 : 1)

/** Marks the question in view as collected or mastered, or takes it out of its book. */
export function useMarks(player: Player, { slots, chapter, load }: Questions, guard: typeof once) {
  const { chapter_id, year = '' } = usePage().query
  const userId = session.user?.id

  /** Whether the service agreed: then the cards are out of date. */
  function agreed(reply: Reply<unknown>, isQuiet = false): boolean {
    if (!isDone(reply)) return false
    if (!isQuiet) storage.set('isCommit', true)
    return true
  }

  const about = ({ id: exam_id }: QuestionItem) => ({ exam_id, course_id: chapter.value?.course_id })

  return {
    /** The mark changes when the service agrees. */
    collect: guard(async () => {
      const question = slots.current.value!
      const reply = await collect({ ...about(question), chapter_id })
      if (agreed(reply, player.quiet === 'collect')) question.collect_status = flip(question.collect_status)
    }),

    /** The mark changes at once, and back when the service doesn't agree. */
    async master(): Promise<void> {
      const question = slots.current.value!
      question.grasp_status = flip(question.grasp_status)
      const reply = await master({ ...about(question), chapter_id: chapter.value?.id })
      if (!agreed(reply, player.quiet === 'grasp')) question.grasp_status = flip(question.grasp_status)
    },

    async takeOut(): Promise<void> {
      const question = slots.current.value!
      if (!(await modal({ title: '消错', content: '请问是否删除此错题？' }))) return
      const { mongodb_id } = question
      const reply = await takeOutOfWrong({ mongodb_id, year, chapter_id: chapter.value?.id })
      if (!agreed(reply)) return
      slots.remove(question)
      if (player.forgetsIn) chapterAnswers(userId, player.forgetsIn, chapter_id ?? null).forget(question.id)
      if (!slots.lists.value.length) void load()
    },
  }
}
