import { send } from '@/phone/network'
import { session } from '@/store/session'
import { endSession } from '@/store/signIn'
import { addressOf, api } from './apis'
import { endsSession, type Reply } from './reply'
import { readEnvelope, userHeaders } from './request'

export interface Uploaded {
  /** The path to send to the service. */
  url: string
  /** The address to show. */
  fullurl: string
}

/**
 * Uploads a file. Test the reply with `failed(reply)`. The reason of a refusal isn't shown; but whoever has to sign in again
 * is led there, as they could try for ever.
 */
export async function upload(
  file: Blob,
  {
    toMessaging = false,
    fields = {},
    signal,
  }: { toMessaging?: boolean; fields?: Record<string, string>; signal?: AbortSignal } = {},
): Promise<Reply<Uploaded>> {
  const body = new FormData()
  body.append('file', file)
  for (const [name, value] of Object.entries(fields)) body.append(name, value)
  const url = addressOf(toMessaging ? api.imUpload : api.upload)
  const { WxToken = '', Authorization = '' } = userHeaders()
  const { token } = session
  try {
    const reply = await send({ method: 'POST', url, headers: { WxToken, Authorization }, body, signal })
    const envelope = await readEnvelope(reply)
    const { url: path, fullurl } = (envelope?.data ?? {}) as Partial<Uploaded>
    // For chats the service needs to tell only the address to show.
    if (fullurl) return { url: path || fullurl, fullurl }
    if (envelope && endsSession(envelope) && session.token === token) endSession('expired')
    return !envelope || envelope.code === 1 ? undefined : { ...envelope, requestFail: true }
  } catch {
    return undefined
  }
}
