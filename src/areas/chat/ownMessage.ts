import { messaging, newMessageID, type ImContent, type ImMessage } from '@/phone/outside/messaging'
import { session } from '@/store/session'
import type { Self } from './chatKinds'
import { conversationOf, type ChatKindName } from './openChat'

/** A message of the user's own, to show it before it is sent. `self` is their profile in this chat. */
export function ownMessage(kind: ChatKindName, id: string, content: ImContent, self?: Self): ImMessage {
  const from = messaging.userID ?? session.user?.userID ?? session.user?.im_account ?? ''
  const { nick = session.user?.nickname ?? '', nameCard = '', avatar = '' } = self ?? {}
  const time = Math.floor(Date.now() / 1000)
  return {
    ...content,
    ID: newMessageID(from),
    conversationID: conversationOf(kind, id),
    flow: 'out',
    from,
    to: id,
    nick,
    nameCard,
    avatar,
    time,
    clientTime: time,
    sequence: 0, // until the service has given it one
    isRevoked: false,
  }
}
