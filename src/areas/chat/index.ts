import './outbox' // what was deleted on its way is taken back as soon as the app is connected

export { assistant } from './assistant'
export { openChat } from './openChat'
export type { OfflinePushEntity } from './kinds'
export { lastWords, useConversations } from './useConversations'
