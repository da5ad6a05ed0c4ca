import { ask } from './connection'
import { fileAt, isOnPhone, placeFile, type ImContent } from './messages'

/** By address on the phone: where each file is now, so that a second attempt does not send it again. */
const uploads = new Map<string, Promise<string>>()

async function upload(address: string, signal?: AbortSignal): Promise<string> {
  const form = new FormData()
  form.append('file', await fileAt(address))
  return (await ask<{ fullurl: string }>('upload', form, signal)).fullurl
}

/** The content as everybody finds it: a file that lies only on this phone is uploaded. */
export const uploaded = (content: ImContent, signal?: AbortSignal): Promise<ImContent> =>
  placeFile(content, async address => {
    if (!isOnPhone(address)) return address
    const known = uploads.get(address) ?? upload(address, signal)
    uploads.set(address, known)
    known.catch(() => uploads.delete(address))
    return known
  })
