import type { Component } from 'vue'
import type { ImContent, ImMessageType } from '@/phone/outside/messaging'
import FileBubble from './bubbles/FileBubble.vue'
import FilmBubble from './bubbles/FilmBubble.vue'
import PictureBubble from './bubbles/PictureBubble.vue'
import TextBubble from './bubbles/TextBubble.vue'
import VoiceBubble from './bubbles/VoiceBubble.vue'
import { fileOf } from './fileText'

interface MessageKind {
  /** Stands for the message in the list of conversations. */
  word: string
  /** The text of a notice on the phone, if it differs from `word`. */
  pushed?: string
  /** Draws the `message` in a chat. Messages without one are not shown. */
  Bubble?: Component
  /** Drawn without a bubble around it. */
  isBare?: boolean
}

const kinds: Record<ImMessageType, MessageKind> = {
  TIMTextElem: { word: '', Bubble: TextBubble },
  TIMImageElem: { word: '[图片]', Bubble: PictureBubble, isBare: true },
  TIMVideoFileElem: { word: '[视频]', Bubble: FilmBubble, isBare: true },
  TIMFileElem: { word: '[文件信息]', pushed: '[文件]', Bubble: FileBubble },
  TIMSoundElem: { word: '[语音]', Bubble: VoiceBubble },
  TIMGroupTipElem: { word: '' },
  TIMCustomElem: { word: '' },
  GroupSystemNoticePayload: { word: '' },
}

/** A messaging service knows more types than the app, such as places and stickers. They have no words and no bubble. */
export const kindOf = (type: string): MessageKind => kinds[type as ImMessageType] ?? kinds.TIMCustomElem

/** A message as it is shown: the app sends files as texts, which `fileOf` reads. */
export function shownContent<C extends ImContent>(content: C): C | ImContent<'TIMFileElem'> {
  const file = content.type === 'TIMTextElem' && fileOf(content.payload.text)
  return file ? { type: 'TIMFileElem', payload: file } : content
}

/** The text of a notice on the phone. */
export function pushText(content: ImContent): string {
  const shown = shownContent(content)
  if (shown.type === 'TIMTextElem') return shown.payload.text
  const { word, pushed = word } = kindOf(shown.type)
  return pushed
}
