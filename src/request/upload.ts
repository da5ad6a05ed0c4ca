import { send } from '@/phone/network'
import { addressOf, api } from './apis'
import { userHeaders } from './request'

export interface Uploaded {
  /** The path that goes back to the service. */
  url: string
  /** The address to show. */
  fullurl: string
}

/** Sends one file. Gives `undefined` when it did not arrive, whatever the reason. */
export async function upload(
  file: Blob,
  { toMessaging = false, fields = {} }: { toMessaging?: boolean; fields?: Record<string, string> } = {},
): Promise<Uploaded | undefined> {
  const body = new FormData()
  body.append('file', file)
  for (const [name, value] of Object.entries(fields)) body.append(name, value)
  const url = addressOf(toMessaging ? api.imUpload : api.upload)
  const { WxToken = '', Authorization = '' } = userHeaders()
  try {
    const reply = await send({ method: 'POST', url, headers: { WxToken, Authorization }, body })
    const { data } = JSON.parse(await reply.text()) as { data?: Partial<Uploaded> }
    return data?.url && data.fullurl ? { url: data.url, fullurl: data.fullurl } : undefined
  } catch {
    return undefined
  }
}
