import type { Component } from 'vue'
import type { ImContent, ImMessageType } from '@/phone/outside/messaging'
import FileBubble from './bubbles/FileBubble.vue'
import FilmBubble from './bubbles/FilmBubble.vue'
import PictureBubble from './bubbles/PictureBubble.vue'
import TextBubble from './bubbles/TextBubble.vue'
import VoiceBubble from './bubbles/VoiceBubble.vue'
import { fileOf } from './fileText'

interface ContentKind {
  /** Stands for it in the list of conversations. */
  word: string
  /** And in a notice on the phone, when that says something else. */
  pushed?: string
  /** Draws it in a chat, given the `message`. Without one there is nothing to see. */
  Bubble?: Component
  /** It stands for itself, without a bubble around it. */
  isBare?: boolean
}

/** What people send each other. */
export const contents: Record<ImMessageType, ContentKind> = {
  TIMTextElem: { word: '', Bubble: TextBubble },
  TIMImageElem: { word: '[图片]', Bubble: PictureBubble, isBare: true },
  TIMVideoFileElem: { word: '[视频]', Bubble: FilmBubble, isBare: true },
  TIMFileElem: { word: '[文件信息]', pushed: '[文件]', Bubble: FileBubble },
  TIMSoundElem: { word: '[语音]', Bubble: VoiceBubble },
  TIMGroupTipElem: { word: '' },
  TIMCustomElem: { word: '' },
  GroupSystemNoticePayload: { word: '' },
}

/** The app sends a file as a text of its own form: here it is a file like any other. */
export function shownContent<C extends ImContent>(content: C): C | ImContent<'TIMFileElem'> {
  const file = content.type === 'TIMTextElem' && fileOf(content.payload.text)
  return file ? { type: 'TIMFileElem', payload: file } : content
}

/** What a notice on the phone says of it. */
export function pushText(content: ImContent): string {
  const shown = shownContent(content)
  if (shown.type === 'TIMTextElem') return shown.payload.text
  const { word, pushed = word } = contents[shown.type]
  return pushed
}
