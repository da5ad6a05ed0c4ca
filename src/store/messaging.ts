import { device } from '@/phone/device'
import { events } from '@/phone/events'
import { isOffline } from '@/phone/network'
import { localNotice } from '@/phone/notice'
import { messaging, tipOf, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { hideLoading } from '@/phone/overlays'
import { soundAt } from '@/phone/sound'
import { storage } from '@/phone/storage'
import { api, cm, failed, post } from '@/request'
import { store } from '.'
import { bus } from './bus'
import { globalData } from './globalData'
import { imLogout } from './imLogout'
import { session } from './session'
import { endSession } from './signIn'

declare module '@/phone/events' {
  interface GlobalEvents {
    /** Messages to the group of the live room that is being watched. */
    getImMsg: ImMessage[]
  }
}

/** Account and signature that the service gives the signed-in user for the messaging. */
export const askMessagingIdentity = () => post<{ info: { id: string | number; sign: string } }>(api.imLogin)

/** Signs the messaging client in as the signed-in user, if the service gives them messaging. */
export async function imLogin(): Promise<void> {
  const { user } = session
  // Whoever was signed in before may still be connected; their chats are nobody else's business.
  if (messaging.userID && messaging.userID !== user?.userID) await imLogout()
  // Nobody asked for this: without a network it must not lead away from the page that is open.
  if (!user?.token || isOffline()) return

  const access = await cm<{ type: number | string } | null>(api.centerIm)
  if (failed(access) || Number(access?.type) !== 1) return
  const reply = await askMessagingIdentity()
  if (failed(reply) || !reply?.info || session.token !== user.token) return
  const [userID, userSig] = [String(reply.info.id), reply.info.sign]
  session.update(user.id, { userID, userSig })

  try {
    await messaging.login(userID, userSig)
  } catch (error) {
    const { code, message } = error as MessagingFailure
    const alreadySignedIn = code === 2025
    if (!alreadySignedIn) reportFailedLogin({ code, message })
  }
  hideLoading()
}

function reportFailedLogin(error: object): void {
  const record = `im登录报错1-${device.platform}-${globalData.version}：${JSON.stringify(error)}`
  void post(api.debugLog, { record })
}

/** Reads the own messaging status into the store, and signs in again when it was lost. Tells whether it was read. */
export async function getUserStatus(): Promise<boolean> {
  const asked = messaging.userID
  try {
    const [own] = await messaging.getUserStatus([String(session.user?.userID ?? '')])
    if (!own || messaging.userID !== asked) return false
    store.imStatus = own.statusType
    if (own.statusType === 0 || own.statusType === 2) void imLogin()
    return true
  } catch {
    void imLogin()
    return false
  }
}

/** The own status while the connection is gone. */
const offline = 2

const tone = soundAt('/static/kvpo-tip.mp3')

/** Tells everybody who shows messages. The first one decides where they belong. */
function receive(messages: ImMessage[]): void {
  const [first] = messages
  if (!first) return
  if (first.to === String(storage.get('app_live_groupID'))) {
    events.emit('getImMsg', messages)
  } else {
    noticeForTeacher(first)
    if (Number(storage.get('imAudio')) === 1) tone.play()
  }

  if (!storage.get('performance')) {
    bus.emit('newMsg', messages)
    bus.emit('newMsgStudy', messages)
  }
  bus.emit('newMsg2', messages)
  bus.emit('newMsg3', messages)
}

/** By kind of a group's tip. */
const comingsAndGoings: Record<number, [title: string, verb: string]> = {
  1: ['进群', '进入'],
  3: ['退群', '退出'],
}

function noticeForTeacher(message: ImMessage): void {
  const tip = tipOf(message)
  const [title, verb] = comingsAndGoings[tip?.operationType ?? 0] ?? []
  if (!title || Number(session.user?.teacher) !== 1) return
  void localNotice(`${title}推送`, `${message.nick}-${verb}${tip?.groupProfile?.groupName ?? ''}`)
}

messaging.on('messagesReceived', receive)
messaging.on('ready', () => {
  store.imSdkReady = true
  store.imStatus = 1
  void getUserStatus()
})
addEventListener('online', () => void (messaging.userID || imLogin()))
// Whoever waits for the connection is told once it is back.
messaging.on('disconnected', () => (store.imStatus = offline))
messaging.on('kickedOut', () => endSession('kickedOut'))
