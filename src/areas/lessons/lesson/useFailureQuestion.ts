import { modal } from '@/phone/overlays'
import { goBack, usePage } from '@/phone/pages'
import { once } from '@/utils/once'

/** A film can't be played: the person tries it again, or leaves. */
export function useFailureQuestion(retry: () => unknown) {
  const page = usePage()
  return once(async () => {
    await page.untilSeen()
    const content = '播放视频出现错误，请检查网络或者尝试刷新'
    if (await modal({ title: '出现错误', content, confirmText: '刷新', cancelText: '退出' })) retry()
    else if (page.onTop) goBack()
  })
}
