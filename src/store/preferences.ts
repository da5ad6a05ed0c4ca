import { storage } from '@/phone/storage'

export interface TextSize {
  /** Both in px. */
  fontSize: number
  lineHeight: number
}

declare module '@/phone/storage' {
  interface StoredValues {
    /** Whether a tone is played for received messages. */
    imAudio: boolean
    /** For slow phones: the lists of conversations aren't updated with every message. */
    performance: boolean
    diyFontSize: TextSize
  }
}

export const usualTextSize: TextSize = { fontSize: 16, lineHeight: 22 }

/** The text size of questions, options, answers and analyses. Pages read it when they open. */
export function questionTextSize(): TextSize {
  return storage.get('diyFontSize') ?? usualTextSize
}
