import {
  fileAt,
  isOnPhone,
  MessagingFailure,
  placeFile,
  refused,
  type ImMessage,
} from '@/phone/outside/messaging'
import { keptFiles } from '@/phone/keptFiles'
import { failed, upload } from '@/request'
import { inTurn } from '@/utils/inTurn'
import { fileText } from './fileText'

// A message names its file by an address that ends with the app. So the file itself is kept on the phone until the
// message has arrived.

const nameOf = (ID: string) => `unsent ${ID}`

export async function keepFile(message: ImMessage): Promise<void> {
  const name = nameOf(message.ID)
  const keep = async (address: string) => {
    if (isOnPhone(address)) await inTurn(name, async () => keptFiles.put(name, await fileAt(address)))
    return address
  }
  // A full phone keeps none: the message is sent all the same.
  await placeFile(message, keep).catch(() => {})
}

/** A message that was found again after the app had ended: its file has another address now. */
export async function withKeptFile(message: ImMessage): Promise<ImMessage> {
  const content = await placeFile(message, async address => {
    const file = isOnPhone(address) && (await keptFiles.get(nameOf(message.ID)))
    return file ? URL.createObjectURL(file) : address
  })
  return { ...message, ...content }
}

export const dropFile = ({ ID }: ImMessage) =>
  void inTurn(nameOf(ID), () => keptFiles.remove(nameOf(ID))).catch(() => {})

/** A document is sent as a text with its address, so it is uploaded first. Other messages stay as they are. */
export async function asSent(message: ImMessage, signal: AbortSignal): Promise<ImMessage> {
  const { type, payload } = message
  if (type !== 'TIMFileElem' || !isOnPhone(payload.fileUrl)) return message
  const file = new File([await fileAt(payload.fileUrl)], payload.fileName)
  const uploaded = await upload(file, { toMessaging: true, fields: { folder: 'im' }, signal })
  if (failed(uploaded)) throw new MessagingFailure(uploaded ? refused : 0, uploaded?.msg)
  const text = fileText(payload.fileName, uploaded.fullurl)
  return { ...message, type: 'TIMTextElem', payload: { text } }
}
