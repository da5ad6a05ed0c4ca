import { computed, ref, watch } from 'vue'
import { setCollected, shapeOf, useHandIn, useAnswering, type QuestionItem } from '@/areas/question'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { atWork, showWork } from '@/ui/atWork'
import { wentWrong } from './answers'
import type { OlderKind } from './kind'
import type { QuestionsInfo } from './types'

/** The questions of an older page, answered as its row says, and what can be done with the one in view. */
export function useQuestions(kind: OlderKind) {
  const page = usePage()
  const parts = kind.open(page.query)
  const questions = useAnswering<QuestionsInfo>({ ...parts, rule: kind.rule })
  const { slots, info } = questions
  watch(info, known => {
    if (known?.top_name) page.title.value = known.top_name
  })

  const send = parts.handIn && useHandIn(questions, { ...parts.handIn, changes: ['questions', 'chapters'] })
  const remind = parts.handIn?.remind ?? (() => toast('请至少完成一题再提交！'))

  /** Answers whether nothing is left to hand in. Another phone may have done it since the person was asked. */
  async function handIn(): Promise<boolean> {
    if (questions.count()) return send!()
    remind()
    return true
  }

  /** Keeps all questions while only the wrong ones are shown. */
  let all: typeof slots.lists.value = []
  const onlyWrong = ref(false)

  return {
    kind,
    questions,
    handIn,
    onlyWrong: computed(() => onlyWrong.value),
    idsOf: parts.idsOf,
    /**
     * How many of the questions shown were answered rightly. Gaps to be filled in can't be answered, and don't count.
     */
    rightNum: computed(
      () =>
        slots.lists.value.filter(question => shapeOf(question) !== 'gap').length -
        (info.value?.wrong_num ?? 0),
    ),

    /** What to ask before the answers are sent; `undefined` when there is nothing to ask, or nothing to send. */
    askFirst() {
      const { question } = parts.handIn!
      const count = questions.count()
      if (!count) return void remind()
      if (question) return question(count >= slots.lists.value.length)
      void showWork(handIn())
    },

    showOnlyWrong(): void {
      onlyWrong.value = !onlyWrong.value
      if (onlyWrong.value) all = slots.lists.value
      slots.lists.value = onlyWrong.value ? all.filter(wentWrong) : all
      slots.jumpTo(0)
    },

    confirm(question: QuestionItem): void {
      const isText = shapeOf(question) === 'text'
      if (!questions.confirm(question)) toast(isText ? '请填写内容后再确认！' : '请先选择答案再提交！')
      else if (isText && !kind.isQuiet) toast('确认成功')
    },

    collect: atWork(async () => {
      const question = slots.current.value
      if (!question) return
      const isCollected = await setCollected(parts.idsOf(question), !question.collect_status)
      if (!isDone(isCollected)) return
      question.collect_status = isCollected ? 1 : 0
      changed('questions')
    }),
  }
}

export type Round = ReturnType<typeof useQuestions>
