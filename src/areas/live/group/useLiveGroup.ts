import { ref } from 'vue'
import { changeGroup } from '@/areas/chat'
import { events } from '@/phone/events'
import {
  messaging,
  mutedInGroup,
  newMessageID,
  notAMember,
  MessagingFailure,
  tipOf,
  type ImGroupMember,
  type ImMessage,
} from '@/phone/outside/messaging'
import { modal, toast } from '@/phone/overlays'
import { navigateTo, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { connected, isLeftOut } from '@/store/messaging'
import { showWork } from '@/ui/atWork'
import { growingWait } from '@/utils/growingWait'
import { noReply } from '@/utils/texts'
import { stayIn, type Entry, type Stay } from './membership'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The room that is being watched: its messages are told to its page. */
    app_live_groupID: string
    /** What the user is in it. */
    user_role: ImGroupMember['role']
  }
}

const lookEveryMs = 5000

/** The people who talk while a live class is on. The user is among them as long as the page is open. */
export function useLiveGroup(received: (messages: ImMessage[]) => void, room?: string) {
  const page = usePage()
  const groupID = ref(room)
  /** The user as a member, once they have joined. */
  const own = ref<ImGroupMember>()
  const online = ref<number>()
  const isMuted = ref(false)
  let stay: Stay | undefined
  let stopLooking = () => {}

  events.on('getImMsg', messages => {
    const heard = messages.filter(({ to }) => to === groupID.value)
    if (heard.length) received(heard)
  })

  /** Rejected for people who are no members. */
  async function member(userID = messaging.userID ?? ''): Promise<ImGroupMember> {
    const [found] = await messaging.getGroupMemberProfile(groupID.value!, [userID])
    if (!found) throw new MessagingFailure(notAMember, `${userID} is not in the group`)
    return found
  }

  /** Counts the people again and again, and reads once what the user may do there and whether all are muted. */
  function lookAround(id: string): void {
    stopLooking()
    let isThere = true
    async function count(): Promise<void> {
      const now = await messaging.getGroupOnlineMemberCount(id).catch(() => undefined)
      if (now !== undefined && isThere) online.value = now
    }
    async function readOwn(): Promise<void> {
      const now = await member()
      if (!isThere) return
      own.value = now
      storage.set('user_role', now.role)
    }
    async function readMuting(): Promise<void> {
      const { muteAllMembers } = await messaging.getGroupProfile(id)
      if (isThere) isMuted.value = muteAllMembers
    }
    const insist = (read: () => Promise<void>, wait = growingWait()): void =>
      void read().catch(() => page.later(wait.next(lookEveryMs), () => isThere && insist(read, wait)))

    // While nobody sees it, it isn't asked for: whoever comes back joins once more, which counts anew.
    const stopCounting = page.every(lookEveryMs, () => page.seen && void count())
    stopLooking = () => {
      isThere = false
      stopCounting()
    }
    void count()
    insist(readOwn)
    insist(readMuting)
  }

  /** `entered` hears once how it went. */
  function join(id: string, entered?: (entry: Entry) => void): void {
    if (id !== groupID.value) quit()
    const former = stay
    groupID.value = id
    storage.set('app_live_groupID', id)
    stay = stayIn(id, entry => {
      entered?.(entry)
      entered = undefined
      lookAround(id)
    })
    former?.end()
  }

  function quit(): void {
    stopLooking()
    stay?.end()
    stay = groupID.value = own.value = online.value = undefined
  }

  // Another room may have been open above this one, and the service may have moved the user there.
  page.onShow(() => groupID.value && join(groupID.value))
  page.onUnload(quit)

  return {
    own,
    online,
    isMuted,
    member,
    join,
    quit,

    /** Rejected with a `MessagingFailure`. What is said again under the same `ID` is heard once. */
    async say(to: string, text: string, ID = newMessageID(messaging.userID ?? '')): Promise<ImMessage> {
      const content = { type: 'TIMTextElem', payload: { text } } as const
      const send = () => messaging.sendMessage(`GROUP${to}`, content, { ID })
      if (!(await connected()) && isLeftOut()) throw new MessagingFailure(0, '您还未开通聊天，暂时不能发言')
      try {
        return await send()
      } catch (failure) {
        const wasPutOut = (failure as MessagingFailure).code === notAMember && to === groupID.value
        if (!wasPutOut || !stay) throw failure
        await stay.renew()
        return send()
      }
    },

    /** Tells why something was not said. Over another page, nobody would know what that is about. */
    tellUnsaid({ code, message }: MessagingFailure, silenced = '您已被禁言'): void {
      const content = code === mutedInGroup ? silenced : message
      if (page.onTop) void modal({ title: '发送失败', content, showCancel: false })
    },

    /** Rejected with a `MessagingFailure`. */
    async muteAll(muteAllMembers: boolean): Promise<void> {
      await changeGroup(groupID.value!, { muteAllMembers })
      isMuted.value = muteAllMembers
    },

    /** Opens the card of the member who has written a message, or has come in with it. */
    async openMember(message: ImMessage): Promise<void> {
      const viewer = await showWork(member()).catch(() => void toast(noReply))
      if (!viewer || !page.onTop) return
      navigateTo('pages1/userInfo/userInfo', {
        groupId: groupID.value,
        userId: tipOf(message)?.operatorID || message.from,
        myUserId: viewer.userID,
        role: viewer.role,
      })
    },
  }
}
