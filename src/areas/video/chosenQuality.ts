import { storage } from '@/phone/storage'
import { isDone } from '@/request'
import { reportQuality } from './requests'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The quality that was chosen last, by name or code. */
    localQuality: string
  }
}

export const chosenQuality = () => storage.get('localQuality') || '流畅'

/** The service hears which quality somebody has picked for a video; once it has, the next films come in that one. */
export async function pickQuality(
  { id, video_id }: { id: string | number; video_id: string },
  picked: string,
  kept = picked,
): Promise<void> {
  if (isDone(await reportQuality(id, video_id, picked))) storage.set('localQuality', kept)
}
