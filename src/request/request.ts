import { device } from '@/phone/device'
import { events } from '@/phone/events'
import { isOffline, NoReply, send, type HttpReply } from '@/phone/network'
import { dropQuestions, toast } from '@/phone/overlays'
import { currentPage, reLaunch, staysOffline, stopPullDownRefresh } from '@/phone/pages'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { endSession } from '@/store/signIn'
import type { RequestOptions } from './apis'
import { readReply } from './readReply'
import { endsSession, isDone, noMessagingAccount, type ReplyEnvelope } from './reply'

declare module '@/phone/events' {
  interface GlobalEvents {
    /** A request got no reply, though there is a network. */
    requestErr: { path: string; err: string }
  }
}

/** Tells the service who is signed in. */
export function userHeaders(): Record<string, string> {
  const { user } = session
  if (!user) return {}
  const headers: Record<string, string> = { tourist: user.tourist === 1 ? '1' : '' }
  if (user.token) Object.assign(headers, { WxToken: user.token, Authorization: user.token })
  return headers
}

/**
 * Sends one request and settles with what came of it; it never throws. Success gives the data (or the whole
 * envelope), a refusal its envelope, and no reply at all gives `undefined`.
 */
export async function request(
  method: 'GET' | 'POST',
  url: string,
  data: object,
  options: RequestOptions & { isContract?: boolean },
): Promise<unknown> {
  const { showToast = true, showToastSuccess, isContract, isAllres, GoLogin202, inBackground } = options
  const token = session.token
  // Whoever is signed in by then has nothing to do with what was asked before.
  const isStillHere = () => session.token === token
  const reader = method === 'GET' ? currentPage() : undefined
  /** What a page wanted to read is refused there, also when somebody is back only later. */
  async function tellRefusal(text: string): Promise<void> {
    if (reader && !reader.seen) await reader.untilSeen()
    if (isStillHere()) toast(text, msOf(showToast, isContract ? 1500 : 3000))
  }

  let reply: HttpReply
  try {
    reply = await send({ ...prepare(method, url, data), timeoutMs: options.timeoutMs })
  } catch (error) {
    if (!inBackground) tellNoReply(url, error as NoReply)
    return undefined
  }

  const envelope = await readEnvelope(reply, options.byId)
  stopPullDownRefresh()
  if (!envelope) return undefined

  if (endsSession(envelope)) {
    if (isStillHere()) endSession(GoLogin202 && !isContract && envelope.code === 202 ? 'guest' : 'expired')
    return isContract ? envelope : { ...envelope, requestFail: true }
  }
  switch (envelope.code) {
    case 1:
      if (showToastSuccess && isStillHere()) toast(envelope.msg, msOf(showToastSuccess, 2000))
      envelope.data ??= null
      return isContract || isAllres ? envelope : envelope.data
    case 0:
      if (showToast && envelope.msg && envelope.msg !== noMessagingAccount) void tellRefusal(envelope.msg)
      return { ...envelope, requestFail: true }
    case 301:
      return envelope
    default:
      return undefined // a gateway's error page, not the service's reply
  }
}

const msOf = (wanted: boolean | number, usual: number) => (typeof wanted === 'number' ? wanted : usual)

function prepare(method: string, url: string, data: object) {
  const headers = {
    'Cache-Control': 'no-cache',
    system: device.platform === 'ios' ? '1' : '0',
    systemType: 'app',
    'content-type': 'application/json',
    currentTime: String(Date.now()),
    ...userHeaders(),
  }
  if (method === 'POST') return { method, url, headers, body: JSON.stringify(data) }
  const fields = Object.entries(data).filter(([, value]) => value !== undefined && value !== null)
  const query = new URLSearchParams(
    fields.map(([key, value]) => [key, typeof value === 'object' ? JSON.stringify(value) : String(value)]),
  ).toString()
  return { method, url: query ? `${url}?${query}` : url, headers }
}

/** The body is the envelope itself, or base64 text of it, compressed. */
export async function readEnvelope(reply: HttpReply, byId?: boolean): Promise<ReplyEnvelope | undefined> {
  try {
    const text = await reply.text()
    const json = text.trimStart().startsWith('{') ? text : await inflate(text)
    const body: unknown = readReply(json, byId)
    if (typeof body !== 'object' || body === null || !('code' in body)) return undefined
    return { ...(body as ReplyEnvelope), code: Number(body.code) }
  } catch {
    return undefined
  }
}

async function inflate(text: string): Promise<string> {
  const base64 = text.startsWith('"') ? (JSON.parse(text) as string) : text
  const letters = atob(base64.trim())
  const bytes = new Uint8Array(letters.length)
  for (let at = 0; at < letters.length; at++) bytes[at] = letters.charCodeAt(at)
  if (typeof DecompressionStream === 'function') {
    // Runs in the background, so that animations don't stutter.
    const inflated = new Blob([bytes]).stream().pipeThrough(new DecompressionStream('deflate'))
    return new Response(inflated).text()
  }
  const { strFromU8, unzlibSync } = await import('fflate')
  return strFromU8(unzlibSync(bytes))
}

function tellNoReply(path: string, error: NoReply): void {
  const isAwaited = stopPullDownRefresh()
  reportNoReply(path, error)
  if (isAwaited) isDone(undefined) // what is shown stays: nothing else would tell that it is old
}

function reportNoReply(path: string, error: NoReply): void {
  if (isOffline()) {
    if (currentPage()?.route === 'pages/err/err' || staysOffline()) return
    dropQuestions()
    reLaunch('pages/err/err')
  } else if (globalData.isShowModel) {
    globalData.isShowModel = false
    if (!error.timedOut) events.emit('requestErr', { path, err: error.message })
  }
}
