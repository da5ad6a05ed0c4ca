import { computed, shallowRef } from 'vue'
import { isChoice, rules, useHandIn, useAnswering, type CachedAnswer } from '@/areas/question'
import { redirectTo, usePage } from '@/phone/pages'
import { api, failed } from '@/request'
import { daySet } from '@/store/daySets'
import { keepAnswer } from '@/store/keptAnswers'
import { showWork } from '@/ui/atWork'
import { dailySet, handInSet } from './requests'
import type { SetInfo } from './types'

/**
 * The questions of a day. They are handed in as soon as each that can be answered has its first answer. The answers wait
 * on the phone until they have arrived; `offerAgain` is called when a whole set is still there.
 */
export function useDailySet(offerAgain: () => void) {
  const page = usePage()
  const { type = '0', daya, date } = page.query
  const set = daySet('daily set', daya ?? date, api.everySubmitAction)
  const kept = set.answers
  /** One for each question, in the order in which the questions were first answered. */
  const answers = shallowRef<readonly CachedAnswer[]>([])

  const questions = useAnswering<SetInfo>({
    work: set.work,
    async load() {
      const reply = await dailySet(type)
      if (failed(reply)) return reply
      if (reply.info?.top_name) page.title.value = reply.info.top_name
      const lists = reply.lists ?? []
      return { ...reply, lists: lists.map((question, index) => ({ ...question, sort: index + 1 })) }
    },
    rule: rules.oneOption,
    emptyText: '今天没有题目',
    keeper: {
      resume(lists) {
        const known = kept.value.filter(({ exam_id }) => lists.some(({ id }) => id === exam_id))
        const isWhole = known.length > 0 && known.length === count.value
        // A new start has no answers, unless a whole set has still to be handed in.
        if (type === '0' || isWhole) answers.value = known
        if (isWhole) offerAgain()
        return { answers: answers.value }
      },
      keep(answer) {
        const all = [...answers.value]
        const isFirst = keepAnswer(all, answer)
        answers.value = kept.value = all
        page.choices.type = '0' // whoever has to sign in again goes on, and doesn't begin anew
        if (isFirst && all.length === count.value) void finish()
      },
      handIn: set.handIn,
    },
  })
  const count = computed(() => questions.slots.lists.value.filter(isChoice).length)

  const handIn = useHandIn(questions, {
    send: exams => handInSet(set.day, exams),
    showResult: ({ id }) => void redirectTo('pages1/aDailyPractice/result', { id, daya: daya ?? date }),
    changes: ['chapters'],
  })

  async function finish(): Promise<void> {
    if (!(await showWork(handIn(), '正在提交...')) && !page.closed) offerAgain()
  }

  return { questions, count, answered: computed(() => answers.value.length), handIn }
}
