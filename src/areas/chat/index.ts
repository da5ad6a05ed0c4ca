export { assistant } from './assistant'
export { openChat } from './openChat'
export type { OfflinePushEntity } from './kinds'
export { lastWords, useConversations } from './useConversations'
