import { computed, shallowRef } from 'vue'
import { rules, useHandIn, useSession, type CachedAnswer } from '@/areas/question'
import { redirectTo, usePage } from '@/phone/pages'
import { api, failed } from '@/request'
import { daySet } from '@/store/daySets'
import { keepAnswer } from '@/store/keptAnswers'
import { hasSeen, inDoubt, oneMore, sendOnce } from '@/store/sendOnce'
import { showWork } from '@/ui/atWork'
import { sameId } from '@/utils/sameId'
import { dayStatus } from '../requests'
import { dailySet, handInSet } from './requests'
import type { SetInfo } from './types'

/**
 * The questions of a day. When each has its first answer, they are handed in. The answers wait on the phone until they
 * have arrived; `offerAgain` is called when a whole set is still there.
 */
export function useDailySet(offerAgain: () => void) {
  const page = usePage()
  const { type = '0', daya, date } = page.query
  const set = daySet('daily set', daya ?? date, api.everySubmitAction)
  const kept = set.answers
  /** One for each question, in the order in which the questions were first answered. */
  const answers = shallowRef<readonly CachedAnswer[]>([])

  const questions = useSession<SetInfo>({
    work: set.work,
    async load() {
      const reply = await dailySet(type)
      if (failed(reply)) return reply
      page.title.value = reply.info.top_name
      return { ...reply, lists: reply.lists.map((question, index) => ({ ...question, sort: index + 1 })) }
    },
    rule: rules.oneOption,
    emptyText: '今天没有题目',
    keeper: {
      resume(lists) {
        const known = kept.value.filter(({ exam_id }) => lists.some(({ id }) => sameId(id, exam_id)))
        const isWhole = known.length === lists.length
        // Who starts anew begins without answers, unless a whole set has still to be handed in.
        if (type === '0' || isWhole) answers.value = known
        if (isWhole) offerAgain()
        return { answers: answers.value }
      },
      keep(answer) {
        const all = [...answers.value]
        const isFirst = keepAnswer(all, answer)
        answers.value = kept.value = all
        if (isFirst && all.length === count.value) void finish()
      },
      async handIn(send) {
        const reply = await send()
        if (failed(reply)) set.keepForLater()
        else set.forget()
        return reply
      },
    },
  })
  const count = computed(() => questions.slots.lists.value.length)

  const handIn = useHandIn(questions, {
    async send() {
      const exams = answers.value.map(({ exam_id: id, answer }) => ({ id, answer }))
      // The service tells of today's alone.
      const newest = oneMore(dayStatus, ({ day, id }) => day === set.day && Number(id))
      // Who has changed an answer since an attempt got lost has more to hand in.
      const name = `${set.work} ${JSON.stringify(exams)}`
      const reply = await sendOnce(name, newest, () => handInSet(set.day, exams))
      if (failed(reply)) return reply
      const id = typeof reply === 'number' ? reply : reply.id
      // It proves nothing of the answers as they were before: whoever gives those the next time has a set of its own.
      for (const lost of inDoubt(set.work)) hasSeen(`${set.work} ${lost}`, Number(id))
      return { id }
    },
    showResult: ({ id }) => void redirectTo('pages1/aDailyPractice/result', { id, daya: daya ?? date }),
    changes: ['chapters'],
  })

  async function finish(): Promise<void> {
    if (!(await showWork(handIn(), '正在提交...')) && !page.closed) offerAgain()
  }

  return { questions, count, answered: computed(() => answers.value.length), handIn }
}
