import { inTurn } from '@/utils/inTurn'
import type { MessagingClient } from './client'
import { ask, asOfNow, enter, events, leave, list, ownID, signedIn } from './connection'
import { MessagingFailure } from './failures'
import type { ImMessage } from './messages'
import { uploaded } from './sending'

/**
 * Read marks that the service hasn't heard of, by conversation. They are sent again as they were: what has come since is
 * still unread.
 */
const lostMarks = new Map<string, { userID?: string; mark: ReturnType<typeof asOfNow> }>()

async function markRead(mark: ReturnType<typeof asOfNow>): Promise<void> {
  const userID = ownID()
  lostMarks.delete(mark.conversationID)
  try {
    await ask('setMessageRead', mark)
  } catch (failure) {
    if (!(failure as MessagingFailure).code) lostMarks.set(mark.conversationID, { userID, mark })
    throw failure
  }
}
events.on('ready', () => {
  for (const { userID, mark } of lostMarks.values()) if (userID === ownID()) markRead(mark).catch(() => {})
})

/** Messages travel through the sample service: to other windows, other browsers and back. */
export const messagingStandIn: MessagingClient = {
  get userID() {
    return ownID()
  },
  login: enter,
  logout: async () => leave(),
  getMyProfile: () => ask('getMyProfile'),
  getUserProfile: userIDList => ask('getUserProfile', { userIDList }),
  getUserStatus: userIDList => ask('getUserStatus', { userIDList }),

  conversations: list.conversations,
  async getConversationList() {
    await signedIn()
    return list.conversations.value ?? []
  },
  pinConversation: (conversationID, isPinned) => ask('pinConversation', { conversationID, isPinned }),
  deleteConversation: conversationID => ask('deleteConversation', asOfNow(conversationID)),
  setMessageRead: conversationID => markRead(asOfNow(conversationID)),

  getMessageList: (conversationID, part) => ask('getMessageList', { conversationID, ...part }),
  async sendMessage(conversationID, content, { signal, ...options }) {
    const { userID } = await signedIn()
    const ready = uploaded(content, signal)
    ready.catch(() => {}) // a failure is told below, when it is this message's turn
    // Pictures are uploaded together and stand as they were chosen. Texts don't wait for them.
    const message = {
      conversationID,
      ...(await inTurn(`${content.type} ${conversationID}`, () => ready)),
      ...options,
    }
    const attempt = async () => {
      // An upload can take long: by now somebody else may be signed in, or the message called off.
      if (ownID() !== userID || signal?.aborted) throw new MessagingFailure(0)
      return ask<ImMessage>('sendMessage', message)
    }
    const again = (failure: MessagingFailure) => {
      if (failure.code) throw failure
      return attempt() // maybe only the reply was lost
    }
    return inTurn(conversationID, () => attempt().catch(again))
  },
  async revokeMessage({ ID, conversationID }) {
    await ask('revokeMessage', { ID })
    events.emit('messageRevoked', { ID, conversationID }) // the service's own word of it may come later
  },
  deleteMessage: ({ ID }) => ask('deleteMessage', { ID }),

  joinGroup: groupID => ask('joinGroup', { groupID }),
  quitGroup: groupID => ask('quitGroup', { groupID }),
  getGroupProfile: groupID => ask('getGroupProfile', { groupID }),
  updateGroupProfile: (groupID, change) => ask('updateGroupProfile', { groupID, ...change }),
  getGroupMemberList: (groupID, part) => ask('getGroupMemberList', { groupID, ...part }),
  getGroupMemberProfile: (groupID, userIDList) => ask('getGroupMemberProfile', { groupID, userIDList }),
  setGroupMemberNameCard: (groupID, nameCard) => ask('setGroupMemberNameCard', { groupID, nameCard }),
  setGroupMemberMuteTime: (groupID, userID, muteTime) =>
    ask('setGroupMemberMuteTime', { groupID, userID, muteTime }),
  getGroupOnlineMemberCount: groupID => ask('getGroupOnlineMemberCount', { groupID }),

  on: events.on.bind(events),
}
