import { watch } from 'vue'
import { messaging, type ImConversation, type MessagingFailure } from '@/phone/outside/messaging'
import { actionSheet, toast } from '@/phone/overlays'
import { showWork } from '@/ui/atWork'
import { assistant } from '../assistant'
import { openChat } from '../openChat'

/** Opens a conversation. The assistant's has no chat that marks it as read. */
export function openConversation({ conversationID, userProfile, groupProfile }: ImConversation): void {
  if (conversationID === assistant) messaging.setMessageRead(conversationID).catch(() => {})
  if (groupProfile) openChat('group', groupProfile.groupID, groupProfile.name)
  else openChat('single', userProfile?.userID ?? conversationID.replace('C2C', ''))
}

/** The menu of a long press on a conversation. `reload` is needed in performance mode, where lists aren't updated. */
export async function offerActions(
  { conversationID, isPinned }: ImConversation,
  reload: () => void,
): Promise<void> {
  const actions = [
    { name: '删除', run: () => messaging.deleteConversation(conversationID) },
    {
      name: isPinned ? '取消置顶' : '置顶',
      run: () => messaging.pinConversation(conversationID, !isPinned),
    },
  ]
  const chosen = actions[await actionSheet(actions.map(({ name }) => name))]
  if (!chosen) return
  const now = () => messaging.conversations.value?.find(one => one.conversationID === conversationID)
  const stop = watch(() => now()?.isPinned, reload, { once: true })
  try {
    await showWork(chosen.run())
  } catch (reason) {
    stop()
    toast((reason as MessagingFailure).message)
  }
}
