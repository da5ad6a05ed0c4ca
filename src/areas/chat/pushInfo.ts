import type { ImMessage, OfflinePushInfo } from '@/phone/outside/messaging'
import type { ChatKind } from './chatKinds'
import { pushText, shownContent } from './messageKinds'

/** The notice that phones show of a message while the app is closed there. */
export function pushInfo(
  kind: ChatKind,
  chat: { id: string; name: string },
  message: ImMessage,
): OfflinePushInfo {
  const { title, speaker, entity } = kind.notice(chat, message)
  const shown = shownContent(message)
  const isPlainText = shown.type === 'TIMTextElem' && !shown.payload.atUserList
  return {
    title,
    description: speaker ? `${speaker}:${pushText(message)}` : pushText(message),
    androidOPPOChannelID: isPlainText ? 'kvpo2022' : '',
    extension: JSON.stringify({ entity }),
  }
}
