import type { ImMessage } from '@/phone/outside/messaging'
import type { LiveDeleteEntry } from '../group/deletions'

/** What the live web site asks of the app, by the name it gives it. */
export interface Asked {
  进入全屏: object
  退出全屏: object
  删除消息ID: { id: string }
  重置删除消息ID: { data: LiveDeleteEntry[] }
  加入直播间: { groupID: string }
  退出直播间: { groupID: string }
  发送群消息: { to: string; text: string }
  /** `text` tells the group which one, `item` is the comment itself. */
  删除群消息: { to: string; text: string; item: ImMessage }
  前往群成员详情页: { groupID: string; msgitem: ImMessage }
}

export type Handlers = { [Name in keyof Asked]: (given: Asked[Name]) => unknown }

/** The site posts a list of one message. Its `msg` is the name, or holds it as `title` beside what is given. */
export function answerSite(posted: unknown, handlers: Handlers): void {
  const [message] = Array.isArray(posted) ? (posted as [{ msg?: string | { title?: string } }?]) : []
  const { msg } = message ?? {}
  const name = typeof msg === 'object' ? msg?.title : msg
  if (!name || !Object.hasOwn(handlers, name)) return
  const handle = handlers[name as keyof Asked] as (given: object) => unknown
  void handle(typeof msg === 'object' ? { ...message, ...msg } : message!)
}
