import { storage } from '@/phone/storage'

export interface TextSize {
  /** Both in px. */
  fontSize: number
  lineHeight: number
}

declare module '@/phone/storage' {
  interface StoredValues {
    /** Whether received messages sound. */
    imAudio: boolean
    /** For slow phones: lists of chats no longer follow every message. */
    performance: boolean
    diyFontSize: TextSize
  }
}

export const usualTextSize: TextSize = { fontSize: 16, lineHeight: 22 }

/** How large questions, options, answers and analyses are written. Pages read it when they open. */
export function questionTextSize(): TextSize {
  return storage.get('diyFontSize') ?? usualTextSize
}
