import { modal } from '@/phone/overlays'
import { goBack, usePage } from '@/phone/pages'

/** A film can't be played: the person tries it again, or leaves. */
export function useFailureQuestion(retry: () => unknown) {
  const page = usePage()
  return async () => {
    // Over another page nobody would know what that is about. The film itself offers to try again.
    if (!page.onTop) return
    const content = '播放视频出现错误，请检查网络或者尝试刷新'
    if (await modal({ title: '出现错误', content, confirmText: '刷新', cancelText: '退出' })) retry()
    else if (page.onTop) goBack()
  }
}
