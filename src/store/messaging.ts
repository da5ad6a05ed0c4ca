import { watch } from 'vue'
import { device } from '@/phone/device'
import { events } from '@/phone/events'
import { appLife } from '@/phone/lifecycle'
import { isOffline } from '@/phone/network'
import { localNotice } from '@/phone/notice'
import { messaging, tipOf, type ImMessage, type MessagingFailure } from '@/phone/outside/messaging'
import { soundAt } from '@/phone/sound'
import { storage } from '@/phone/storage'
import { api, cm, failed, post } from '@/request'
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

/** A network that hangs may be there again before a request has ended. */
const quietly = { inBackground: true, patience: 10_000 }

/** Account and signature that the service gives the signed-in user for the messaging. */
export const askMessagingIdentity = () =>
  post<{ info: { id: string | number; sign: string } }>(api.imLogin, {}, quietly)

/** In ms: what got no answer is asked again after it. */
const pause = 3000
/** So many ms somebody waits for the connection. */
const patience = 5000

/**
 * Signs the messaging client in as the signed-in user, if the service gives them messaging. Answers false when nobody
 * has said so: then it is to be tried again.
 */
async function signIn(): Promise<boolean> {
  const { user } = session
  // Whoever was signed in before may still be connected; their chats are nobody else's business.
  if (messaging.userID && messaging.userID !== user?.userID) await messaging.logout().catch(() => {})
  // Once it is signed in, the client restores the connection by itself.
  if (messaging.userID || !user?.token || isOffline()) return true

  const access = await cm<{ type: number | string } | null>(api.centerIm, {}, quietly)
  if (access === undefined) return false
  if (failed(access) || Number(access?.type) !== 1) return true
  const reply = await askMessagingIdentity()
  if (reply === undefined) return false
  if (failed(reply) || !reply?.info || session.token !== user.token) return true
  const [userID, userSig] = [String(reply.info.id), reply.info.sign]
  session.update(user.id, { userID, userSig })

  try {
    await messaging.login(userID, userSig)
  } catch (error) {
    const { code, message } = error as MessagingFailure
    if (!code) return false
    const alreadySignedIn = code === 2025
    if (!alreadySignedIn) reportFailedLogin({ code, message })
  }
  return true
}

let again = 0
/**
 * While somebody is signed in to the app and there is a network, they are signed in to the messages, too. This looks
 * after it at every moment at which it may have become untrue, or possible.
 */
async function keepSignedIn(): Promise<void> {
  const isSettled = await signIn()
  clearTimeout(again)
  if (!isSettled) again = window.setTimeout(keepSignedIn, pause)
}
watch(() => session.token, keepSignedIn, { immediate: true })
addEventListener('online', keepSignedIn)
appLife.on('show', keepSignedIn)

messaging.on('ready', () => (store.imStatus = 1))
messaging.on('disconnected', () => (store.imStatus = 2))
messaging.on('kickedOut', () => endSession('kickedOut'))

/**
 * Waits until the messages are connected, though not for ever, and answers whether they are. Whoever needs them asks
 * this first: it also tries at once what would be tried again later.
 */
export async function connected(): Promise<boolean> {
  const isOnline = () => store.imStatus === 1
  if (isOnline() || isOffline()) return isOnline()
  void keepSignedIn()
  await new Promise<void>(done => {
    const stop = watch(isOnline, () => done())
    setTimeout(() => (stop(), done()), patience)
  })
  return isOnline()
}

function reportFailedLogin(error: object): void {
  const record = `im登录报错1-${device.platform}-${globalData.version}：${JSON.stringify(error)}`
  void post(api.debugLog, { record })
}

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
  bus.emit('received', messages)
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
