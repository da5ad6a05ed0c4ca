import { currentPage, navigateTo } from '@/phone/pages'
import { assistant } from './assistant'

/** The page of each kind of chat, the prefix of its conversation ids, and the page's query field for the name. */
const chats = {
  group: { route: 'pages1/groupChat/groupChat', sign: 'GROUP', named: 'name' },
  single: { route: 'pages1/SingleChat/SingleChat', sign: 'C2C', named: 'groupName' },
} as const

export type ChatKindName = keyof typeof chats

export const conversationOf = (kind: ChatKindName, id: string | number) => `${chats[kind].sign}${id}`

/**
 * Opens the chat of a group or with a user. `name` is the group's name; for a user, the group in which the two met. If
 * the chat is already open, it stays. The assistant has no chat: it tells of answers, which stand
 * among the person's questions.
 */
export function openChat(kind: ChatKindName, id: string | number, name?: string): boolean {
  const conversation = conversationOf(kind, id)
  if (conversation === assistant) return navigateTo('pages2/addQuestion/myQuestion')
  const { route, named } = chats[kind]
  const open = currentPage()
  if (open?.route === route && open.query.toid === String(id)) return true
  return navigateTo(route, { id: conversation, toid: id, [named]: name })
}
