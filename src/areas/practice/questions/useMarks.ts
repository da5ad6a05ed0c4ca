import { isGone, type QuestionItem, type Answering } from '@/areas/question'
import { usePage } from '@/phone/pages'
import { failed, isDone, type Reply, type ReplyEnvelope } from '@/request'
import { changed } from '@/store/changes'
import { isThere, sendOnce } from '@/store/sendOnce'
import { session } from '@/store/session'
import { atWork } from '@/ui/atWork'
import { idOf } from '@/utils/idOf'
import { chapterAnswers } from '../chapterAnswers'
import type { QuestionsKind } from './kinds'
import { forgetQuestion } from './lastQuestions'
import { collect, master, takeOutOfWrong, type Chapter, type LoadedQuestions } from './requests'

/** The marks of a question, and where they stand in it. */
const fields = { collect: 'collect_status', grasp: 'grasp_status' } as const
const flip = (mark = 0) => (mark ? 0 : 1)

/** Marks the question in view as collected or mastered, or takes it out of its book. */
export function useMarks(kind: QuestionsKind, { slots, info, load, remove }: Answering<Chapter>) {
  const { query } = usePage()
  const { year = '' } = query
  const chapter_id = idOf(query.chapter_id)
  const userId = session.user?.id

  /** Whether the service agreed: then the cards are out of date. */
  function agreed(reply: Reply<unknown>, isQuiet = false): boolean {
    if (!isDone(reply)) return false
    if (!isQuiet) changed('questions')
    return true
  }

  /**
   * Has the service turn a mark over. After a lost reply the next try would take it back, so the questions are asked for
   * it first. Answers whether it stands as wanted.
   */
  async function setMark(
    { id }: QuestionItem,
    mark: keyof typeof fields,
    wanted: number,
    send: () => Promise<Reply<ReplyEnvelope>>,
  ): Promise<boolean> {
    // Without its mark a question no longer stands in the book of that mark.
    const markIn = ({ lists }: LoadedQuestions) => lists.find(one => one.id === id)?.[fields[mark]] ?? 0
    const look = isThere(
      async () => kind.load(query, {}),
      now => markIn(now) === wanted,
    )
    const turnOver = () => sendOnce(`${mark} ${id} ${wanted}`, look, send)
    let reply = await turnOver()
    // Another phone may have set the mark already, and this has taken it away. But the words may be the same for both.
    const isDoubtful = wanted && !failed(reply) && reply !== true && /取消/.test(reply.msg)
    if (isDoubtful && (await look.find()) === 0) reply = await turnOver()
    return agreed(reply, kind.quiet === mark)
  }

  async function isInBook({ id }: QuestionItem): Promise<boolean> {
    const now = await kind.load(query, {})
    return failed(now) || now.lists.some(question => question.id === id)
  }

  const about = ({ id: exam_id }: QuestionItem) => ({ exam_id, course_id: info.value?.course_id })

  return {
    /** The mark changes when the service agrees. */
    collect: atWork(async () => {
      const question = slots.current.value!
      const wanted = flip(question.collect_status)
      const send = () => collect({ ...about(question), chapter_id })
      if (await setMark(question, 'collect', wanted, send)) question.collect_status = wanted
    }),

    /** The mark changes at once, and back when the service doesn't agree. Of two requests the later could arrive first. */
    master: atWork(async () => {
      const question = slots.current.value!
      const wanted = (question.grasp_status = flip(question.grasp_status))
      const send = () => master({ ...about(question), chapter_id: info.value?.id })
      if (!(await setMark(question, 'grasp', wanted, send)))
        question.grasp_status = flip(question.grasp_status)
    }),

    /** Answers whether the question has left its book. */
    async takeOut(question: QuestionItem): Promise<boolean> {
      const { mongodb_id } = question
      const reply = await takeOutOfWrong({ mongodb_id, year, chapter_id })
      if (!(await isGone(reply, () => isInBook(question)))) return false
      changed('questions')
      remove(question)
      forgetQuestion(question.id)
      for (const section of kind.forgetsIn ?? [])
        chapterAnswers(userId, section, chapter_id ?? null, year).forget(question.id)
      if (!slots.lists.value.length) void load()
      return true
    },
  }
}
