import { currentPage, navigateTo } from '@/phone/pages'

/** The page of each kind of chat, the prefix of its conversation ids, and the page's query field for the name. */
const chats = {
  group: { route: 'pages1/groupChat/groupChat', sign: 'GROUP', named: 'name' },
  single: { route: 'pages1/SingleChat/SingleChat', sign: 'C2C', named: 'groupName' },
} as const

export type ChatKindName = keyof typeof chats

export const conversationOf = (kind: ChatKindName, id: string | number) => `${chats[kind].sign}${id}`

/**
 * Opens the chat of a group or with a user. `name` is the group's name; for a user, the group in which the two met. If
 * the chat is already open, it stays.
 */
export function openChat(kind: ChatKindName, id: string | number, name?: string): boolean {
  const { route, named } = chats[kind]
  const open = currentPage()
  if (open?.route === route && open.query.toid === String(id)) return true
  return navigateTo(route, { id: conversationOf(kind, id), toid: id, [named]: name })
}
