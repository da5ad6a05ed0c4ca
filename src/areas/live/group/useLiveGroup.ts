import { ref } from 'vue'
import { events } from '@/phone/events'
import { messaging, type ImGroupMember, type ImMessage } from '@/phone/outside/messaging'
import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The room that is being watched: its messages are told to its page. */
    app_live_groupID: string
    /** What the user is in it. */
    user_role: ImGroupMember['role']
  }
}

const countEvery = 5000

/** The people who talk while a live class is on. */
export function useLiveGroup(received: (messages: ImMessage[]) => void) {
  const page = usePage()
  const groupID = ref<string>()
  /** The user as a member, once they have joined. */
  const own = ref<ImGroupMember>()
  const online = ref<number>()
  const isMuted = ref(false)
  let stopCounting = () => {}

  events.on('getImMsg', messages => {
    if (groupID.value && messages[0]?.to === groupID.value) received(messages)
  })

  async function member(userID = messaging.userID ?? ''): Promise<ImGroupMember | undefined> {
    return (await messaging.getGroupMemberProfile(groupID.value!, [userID]))[0]
  }

  async function count(): Promise<void> {
    const now = await messaging.getGroupOnlineMemberCount(groupID.value!).catch(() => undefined)
    if (now !== undefined) online.value = now
  }

  async function readOwn(): Promise<void> {
    own.value = await member()
    if (own.value) storage.set('user_role', own.value.role)
  }

  async function readProfile(): Promise<void> {
    isMuted.value = (await messaging.getGroupProfile(groupID.value!)).muteAllMembers
  }

  return {
    groupID,
    own,
    online,
    isMuted,
    member,

    /** Answers how it went; nothing when the user did not get in. */
    async join(id: string): Promise<string | undefined> {
      groupID.value = id
      storage.set('app_live_groupID', id)
      const status = await messaging.joinGroup(id).catch(() => undefined)
      if (!status || groupID.value !== id || page.closed) return undefined
      stopCounting()
      stopCounting = page.every(countEvery, () => void count())
      // What can't be read now stays as it was.
      void Promise.allSettled([count(), readOwn(), readProfile()])
      return status
    },

    quit(): void {
      stopCounting()
      if (groupID.value) messaging.quitGroup(groupID.value).catch(() => {})
      groupID.value = online.value = undefined
    },

    /** Rejected with a `MessagingFailure`. */
    say: (text: string, to = groupID.value) =>
      messaging.sendMessage(`GROUP${to}`, { type: 'TIMTextElem', payload: { text } }),

    async muteAll(muteAllMembers: boolean): Promise<boolean> {
      try {
        await messaging.updateGroupProfile(groupID.value!, { muteAllMembers })
        isMuted.value = muteAllMembers
        return true
      } catch {
        return false
      }
    },

    /** Opens the card of who has written a message, or has come in with it. */
    async openMember({ payload, from }: Pick<ImMessage, 'payload' | 'from'>): Promise<void> {
      const viewer = await member().catch(() => undefined)
      if (!viewer || !page.onTop) return
      navigateTo('pages1/userInfo/userInfo', {
        groupId: groupID.value,
        userId: payload.operatorID || from,
        myUserId: viewer.userID,
        role: viewer.role,
      })
    },
  }
}
