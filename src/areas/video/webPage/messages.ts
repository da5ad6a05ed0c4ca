import { onScopeDispose } from 'vue'

/** What the web player page reports to the page that shows it. It begins by asking for the token. */
export interface PlayerMessage {
  type?:
    | 'token'
    | 'init'
    | 'ready'
    | 'loading'
    | 'play'
    | 'playing'
    | 'jumped'
    | 'pause'
    | 'waiting'
    | 'error'
    | 'again'
    | 'ended'
    | 'lock_status'
    | 'try_ended'
    | 'next'
    | 'settings'
    | 'danMu'
    | '获取当前清晰度'
    | '切换清晰度'
    | '发送弹幕'
    | '接口错误'
  action?: unknown
}

/** What that page calls in the web player page. */
export interface PlayerCall {
  name:
    | 'token'
    | 'play'
    | 'doingPause'
    | 'reiosseek'
    | 'closeKeyboardHeight'
    | 'closeSettings'
    | 'fullScreen'
    | 'commentLost'
  value?: unknown
}

/** Talks with the window on the other side of a frame, and hears nobody else. Gives how to post to it. */
export function useFrameMessages<Heard extends object, Posted extends object>(
  other: () => Window | null | undefined,
  hear: (message: Partial<Heard>) => void,
): (message: Posted) => void {
  function receive({ source, origin, data }: MessageEvent<unknown>): void {
    const isTheirs = source !== null && source === other() && origin === location.origin
    if (isTheirs && typeof data === 'object' && data !== null) hear(data)
  }
  addEventListener('message', receive)
  onScopeDispose(() => removeEventListener('message', receive))
  return message => other()?.postMessage(message, location.origin)
}
