import { isOnPhone, type ImContent, type ImPayloads } from '@/phone/outside/messaging'
import type { VoiceRecord } from '@/phone/recorder'

// Messages for files on this phone. They are uploaded when the message is sent.

export const pictureFrom = (file: Blob): ImContent => ({
  type: 'TIMImageElem',
  payload: { imageInfoArray: [{ imageUrl: URL.createObjectURL(file) }] },
})

export const filmFrom = (file: Blob): ImContent => ({
  type: 'TIMVideoFileElem',
  payload: { remoteVideoUrl: URL.createObjectURL(file), snapshotUrl: '' },
})

export const voiceFrom = ({ file, duration }: VoiceRecord): ImContent => ({
  type: 'TIMSoundElem',
  payload: { remoteAudioUrl: URL.createObjectURL(file), second: Math.round(duration / 1000) },
})

export const documentFrom = (file: File): ImContent => ({
  type: 'TIMFileElem',
  payload: { fileUrl: URL.createObjectURL(file), fileName: file.name },
})

/** The cover of a film. If it has none, the file storage makes one, though not before the film is uploaded. */
export function coverOf({ snapshotUrl, remoteVideoUrl }: ImPayloads['TIMVideoFileElem']): string | undefined {
  if (snapshotUrl || isOnPhone(remoteVideoUrl)) return snapshotUrl || undefined
  return `${remoteVideoUrl}?ci-process=snapshot&time=1&format=jpg`
}
