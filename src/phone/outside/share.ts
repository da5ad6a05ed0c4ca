import { copyText } from '../clipboard'
import { toast } from '../overlays'

export interface SharedPage {
  /** To a chat, or to the moments that all friends see. */
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  href: string
  title: string
  summary: string
  /**
   * A small picture, or the address of one. It may still be loading: only a channel that sends it waits for it, as
   * iPhones allow sharing no later than a few seconds after the tap.
   */
  picture?: Promise<Blob | undefined> | string
}

/**
 * Shares a web page, and tells how that ended; a person who changes their mind is no failure. A browser offers what the
 * system has for sharing, or copies the link.
 */
export async function shareWebPage({
  href,
  title,
  summary,
}: SharedPage): Promise<'shared' | 'calledOff' | 'failed'> {
  if (!navigator.share) {
    const copied = await copyText(`${title} ${href}`)
    if (copied) toast('链接已复制，去粘贴给好友吧')
    return copied ? 'shared' : 'failed'
  }
  try {
    await navigator.share({ title, text: summary, url: href })
    return 'shared'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'calledOff' : 'failed'
  }
}
