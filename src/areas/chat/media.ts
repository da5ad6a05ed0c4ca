import type { ImContent, ImPayloads } from '@/phone/outside/messaging'
import type { VoiceRecord } from '@/phone/recorder'

// What lies on the phone is shown from there, and uploaded when it is sent.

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

/** The storage takes a still from a film that has no cover. One that is still on the phone has none. */
export function coverOf({ snapshotUrl, remoteVideoUrl }: ImPayloads['TIMVideoFileElem']): string | undefined {
  if (snapshotUrl || remoteVideoUrl.startsWith('blob:')) return snapshotUrl || undefined
  return `${remoteVideoUrl}?ci-process=snapshot&time=1&format=jpg`
}
