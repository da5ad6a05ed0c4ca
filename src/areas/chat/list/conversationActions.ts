import { messaging, type ImConversation, type MessagingFailure } from '@/phone/outside/messaging'
import { actionSheet, toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { showWork } from '@/ui/atWork'
import { assistant } from '../assistant'
import { openChat } from '../openChat'

/** A tap on a conversation. What the assistant writes about stands on a page of its own. */
export function openConversation({ conversationID, userProfile, groupProfile }: ImConversation): void {
  if (conversationID === assistant) {
    messaging.setMessageRead(conversationID).catch(() => {})
    navigateTo('pages2/addQuestion/myQuestion')
  } else if (groupProfile) openChat('group', groupProfile.groupID, groupProfile.name)
  else openChat('single', userProfile?.userID ?? conversationID.replace('C2C', ''))
}

/** What a long press on a conversation offers. The list follows by itself. */
export async function offerActions({ conversationID, isPinned }: ImConversation): Promise<void> {
  const actions = [
    { name: '删除', run: () => messaging.deleteConversation(conversationID) },
    {
      name: isPinned ? '取消置顶' : '置顶',
      run: () => messaging.pinConversation(conversationID, !isPinned),
    },
  ]
  const chosen = actions[await actionSheet(actions.map(({ name }) => name))]
  if (!chosen) return
  try {
    await showWork(chosen.run())
  } catch (reason) {
    toast((reason as MessagingFailure).message)
  }
}
