import './outbox' // deleted messages are taken back as soon as the app is connected, whatever page is open

export { assistant } from './assistant'
export { openChat } from './openChat'
export type { OfflinePushEntity } from './kinds'
export { lastWords, useConversations } from './useConversations'
