import { watch } from 'vue'
import { device } from '@/phone/device'
import { events } from '@/phone/events'
import { appLife } from '@/phone/lifecycle'
import { isOffline } from '@/phone/network'
import { localNotice } from '@/phone/notice'
import {
  alreadySignedIn,
  messaging,
  tipOf,
  type ImMessage,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { soundAt } from '@/phone/sound'
import { storage } from '@/phone/storage'
import { api, briefly, cm, failed, noMessagingAccount, post, type Refusal } from '@/request'
import { growingWait } from '@/utils/growingWait'
import { store } from '.'
import { bus } from './bus'
import { globalData } from './globalData'
import { session } from './session'
import { endSession } from './signIn'

declare module '@/phone/events' {
  interface GlobalEvents {
    /** Messages to the group of the live room that is being watched. */
    getImMsg: ImMessage[]
  }
}

/** A short timeout: when a hanging network recovers, the sign-in can soon be tried again. */
const unseen = { ...briefly, inBackground: true }

/** The signed-in user's account and signature for the messaging. */
export const askMessagingIdentity = () =>
  post<{ info: { id: string | number; sign: string } }>(api.imLogin, {}, unseen)

/** A busy service refuses everything: it isn't asked more often than it can answer. */
function retryAfterMs(reply?: Refusal): number | undefined {
  if (reply?.msg === noMessagingAccount) return undefined
  return reply ? 30_000 : 1000
}

/** Whom the service has told that they take no part in the messaging, by token. */
let leftOut: string | undefined
/** Whether the signed-in user can say nothing to anybody, however long they wait. */
export const isLeftOut = () => leftOut !== undefined && leftOut === session.token

/**
 * Signs the messaging client in as the signed-in user, if they may use messaging. If that has to be tried again, it
 * answers after how many ms.
 */
async function signIn(): Promise<number | undefined> {
  const { user } = session
  // The user before may still be connected: the next one must not see their chats.
  if (messaging.userID && messaging.userID !== user?.userID) await messaging.logout().catch(() => {})
  // Once it is signed in, the client restores the connection by itself.
  if (messaging.userID || !user?.token || isOffline()) return undefined

  leftOut = undefined
  const access = await cm<{ type: number } | null>(api.centerIm, {}, unseen)
  if (failed(access)) return retryAfterMs(access)
  if (access?.type !== 1) {
    leftOut = user.token
    return undefined
  }
  const reply = await askMessagingIdentity()
  if (failed(reply)) return retryAfterMs(reply)
  if (!reply?.info || session.token !== user.token) return undefined
  const [userID, userSig] = [String(reply.info.id), reply.info.sign]
  session.update(user.id, { userID, userSig })

  try {
    await messaging.login(userID, userSig)
  } catch (error) {
    const { code, message } = error as MessagingFailure
    if (!code) return retryAfterMs()
    if (code !== alreadySignedIn) reportFailedLogin({ code, message })
  }
  return undefined
}

/** Whose sign-in is under way. Every page that needs the messages asks for it, and a slow one must not begin anew. */
let signingIn: string | undefined
let again = 0
const wait = growingWait()
/**
 * Whoever is signed in to the app is to be signed in to the messaging, too, whenever there is a network. This runs each
 * time that may have changed: after a sign-in or sign-out, when the network returns, and when the app is shown.
 */
async function keepSignedIn(): Promise<void> {
  const { token } = session
  if (token && token === signingIn) return
  signingIn = token
  const waitMs = await signIn()
  if (signingIn !== token) return // somebody else is signing in by now
  signingIn = undefined
  clearTimeout(again)
  if (!waitMs) wait.reset()
  else again = window.setTimeout(keepSignedIn, wait.next(waitMs))
}
watch(() => session.token, keepSignedIn, { immediate: true })
addEventListener('online', keepSignedIn)
appLife.on('show', keepSignedIn)

messaging.on('ready', () => (store.imStatus = 1))
messaging.on('disconnected', () => (store.imStatus = 2))
messaging.on('kickedOut', () => endSession('kickedOut'))

/**
 * Connects the messaging if need be, and answers whether it is connected after `patienceMs` at most. Call it before
 * anything that needs the messaging.
 */
export async function connected(patienceMs = 5000): Promise<boolean> {
  const isOnline = () => store.imStatus === 1
  if (isOnline() || isOffline()) return isOnline()
  wait.reset()
  await new Promise<void>(done => {
    const stop = watch(isOnline, () => done())
    void keepSignedIn().then(() => isLeftOut() && done())
    setTimeout(() => (stop(), done()), patienceMs)
  })
  return isOnline()
}

function reportFailedLogin(error: object): void {
  const record = `im登录报错1-${device.platform}-${globalData.version}：${JSON.stringify(error)}`
  void post(api.debugLog, { record })
}

const tone = soundAt('/static/kvpo-tip.mp3')

/** The last messages that have arrived, by id. After a lost connection some services send them once more. */
const heard = new Set<string>()
const remembered = 1000

function isNew({ ID }: ImMessage): boolean {
  const delivery = `${ID} for ${messaging.userID}`
  if (heard.has(delivery)) return false
  const [oldest] = heard.add(delivery)
  if (heard.size > remembered) heard.delete(oldest!)
  return true
}

/** Passes received messages on. Those to the live room make no sound: its page shows them. */
function receive(delivered: ImMessage[]): void {
  const messages = delivered.filter(isNew)
  if (!messages.length) return
  const room = String(storage.get('app_live_groupID'))
  const comments = messages.filter(({ to }) => to === room)
  const others = messages.filter(({ to }) => to !== room)
  if (comments.length) events.emit('getImMsg', comments)
  others.forEach(noticeForTeacher)
  if (others.length && Number(storage.get('imAudio')) === 1) tone.play()
  bus.emit('received', messages)
}

/** Notices for teachers, by the `operationType` of a group's tip. */
const comingsAndGoings: Record<number, [title: string, verb: string]> = {
  1: ['进群', '进入'],
  3: ['退群', '退出'],
}

function noticeForTeacher(message: ImMessage): void {
  const tip = tipOf(message)
  const [title, verb] = comingsAndGoings[tip?.operationType ?? 0] ?? []
  if (!title || session.user?.teacher !== 1) return
  void localNotice(`${title}推送`, `${message.nick}-${verb}${tip?.groupProfile?.groupName ?? ''}`)
}

messaging.on('messagesReceived', receive)
