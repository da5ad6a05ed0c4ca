import type { ImContent, OfflinePushInfo } from '@/phone/outside/messaging'
import type { ChatKind, Self } from './chatKinds'
import { pushText, shownContent } from './messageKinds'

/** The notice that phones show of a message while the app is closed there. */
export function pushInfo(
  kind: ChatKind,
  chat: { id: string; name: string },
  self: Self | undefined,
  content: ImContent,
): OfflinePushInfo {
  const { title, speaker, entity } = kind.notice(chat, self)
  const shown = shownContent(content)
  const isPlainText = shown.type === 'TIMTextElem' && !shown.payload.atUserList
  return {
    title,
    description: speaker ? `${speaker}:${pushText(content)}` : pushText(content),
    androidOPPOChannelID: isPlainText ? 'kvpo2022' : '',
    extension: JSON.stringify({ entity }),
  }
}
