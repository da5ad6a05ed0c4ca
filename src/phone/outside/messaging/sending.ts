import { ask } from './connection'
import type { ImContent } from './messages'

/** By address on the phone: where each file is now, so that a second attempt does not send it again. */
const uploads = new Map<string, Promise<string>>()

async function upload(address: string): Promise<string> {
  const form = new FormData()
  form.append('file', await (await fetch(address)).blob())
  return (await ask<{ fullurl: string }>('upload', form)).fullurl
}

/** Where everybody finds a file. One that lies only on this phone is uploaded. */
function reachable(address: string): Promise<string> | string {
  if (!address.startsWith('blob:')) return address
  const known = uploads.get(address) ?? upload(address)
  uploads.set(address, known)
  known.catch(() => uploads.delete(address))
  return known
}

export async function uploaded(content: ImContent): Promise<ImContent> {
  const { type, payload } = content
  switch (type) {
    case 'TIMImageElem': {
      const pictures = payload.imageInfoArray.map(async ({ imageUrl }) => ({
        imageUrl: await reachable(imageUrl),
      }))
      return { type, payload: { imageInfoArray: await Promise.all(pictures) } }
    }
    case 'TIMVideoFileElem':
      return { type, payload: { ...payload, remoteVideoUrl: await reachable(payload.remoteVideoUrl) } }
    case 'TIMSoundElem':
      return { type, payload: { ...payload, remoteAudioUrl: await reachable(payload.remoteAudioUrl) } }
    default:
      return content
  }
}

const last = new Map<string, Promise<unknown>>()

/** What is said in a conversation arrives in the order in which it was said. */
export function inTurn<T>(conversationID: string, say: () => Promise<T>): Promise<T> {
  const said = (last.get(conversationID) ?? Promise.resolve()).then(say, say)
  last.set(conversationID, said)
  return said
}
