import { send } from '@/phone/network'
import { addressOf, api } from './apis'
import type { Reply } from './reply'
import { readEnvelope, userHeaders } from './request'

export interface Uploaded {
  /** The path to send to the service. */
  url: string
  /** The address to show. */
  fullurl: string
}

/** Uploads a file. Test the reply with `failed(reply)`. The reason of a refusal isn't shown. */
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
  try {
    const reply = await send({ method: 'POST', url, headers: { WxToken, Authorization }, body, signal })
    const envelope = await readEnvelope(reply)
    const { url: path, fullurl } = (envelope?.data ?? {}) as Partial<Uploaded>
    if (path && fullurl) return { url: path, fullurl }
    return !envelope || envelope.code === 1 ? undefined : { ...envelope, requestFail: true }
  } catch {
    return undefined
  }
}
