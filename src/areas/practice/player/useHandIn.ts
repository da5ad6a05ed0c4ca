import { ref } from 'vue'
import { toast } from '@/phone/overlays'
import { redirectTo, usePage } from '@/phone/pages'
import { isDone } from '@/request'
import { changed } from '@/store/changes'
import { closeOnBack } from '@/ui/closeOnBack'
import { once } from '@/utils/once'
import type { Player } from './players'
import { handIn } from './requests'
import type { Questions } from './useQuestions'

/** "交卷": asks first, sends the answers once, and makes room for the result page. */
export function useHandIn(player: Player, { exams, clock, auto_del, handOver }: Questions) {
  const page = usePage()
  const { chapter_id, year, day } = page.query
  const asking = ref(false)
  closeOnBack(asking)

  /** Answers whether the work has arrived. */
  const send = once(async (): Promise<boolean> => {
    const settle = handOver()
    const minutes = Math.floor(clock.seconds.value / 60)
    const reply = await handIn(player.submit!, {
      exams,
      chapter_id,
      exam_time: chapter_id === undefined ? undefined : player.form === 'exam' ? minutes : 1,
      ...(player.byYear && { year: year ?? '', auto_del }),
      day,
    })
    if (!isDone(reply)) return false
    settle()
    if (player.isCounted) changed('chapters')
    if (page.closed) changed('questions')
    const query = { result_id: reply?.result_id ?? reply?.id, chapter_id, times: clock.seconds.value, year }
    const showResult = () => void redirectTo(player.result!, query)
    if (page.onTop) showResult()
    else page.onShow(showResult)
    return true
  })

  return {
    asking,
    ask(): void {
      if (exams.length) asking.value = true
      else toast('请至少完成一题再提交！')
    },
    /** The question stays open until the work has arrived. */
    answer: async (action: string) => action !== 'confirm' || Boolean(await send()),
  }
}
