import { inject, type InjectionKey } from 'vue'
import type { QuestionMediaKind } from './types'

/** Shows a picture or plays a film of a question over the page. */
type ShowMedia = (kind: QuestionMediaKind | undefined, source: string | undefined) => void

export const mediaKey: InjectionKey<ShowMedia> = Symbol('media')

/** For what stands on a `MediaStage`. */
export const useMedia = (): ShowMedia => inject(mediaKey)!

/** What a link to a medium is called; other kinds have no link. */
export const mediaLinks: Record<QuestionMediaKind, { picture: string; text: string }> = {
  1: { picture: '/static/practice2/cktp.png', text: '查看图片' },
  3: { picture: '/static/practice2/cksp.png', text: '查看视频' },
  4: { picture: '/static/practice2/cksp.png', text: '查看视频' },
}
