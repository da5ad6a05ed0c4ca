import { shallowReactive, ref } from 'vue'
import { messaging, type ImContent, type ImMessage } from '@/phone/outside/messaging'
import { modal, toast } from '@/phone/overlays'
import { outbox } from '../outbox'
import { ownMessage } from '../ownMessage'
import type { Target } from './targets'

/** The time between two messages. */
const gapMs = 100

export type Progress = '' | '正在发送...' | '转发成功' | '转发失败'

/** Leaves out the mentions: they belong to the chat that the message comes from. */
function contentOf({ type, payload }: ImMessage): ImContent {
  return type === 'TIMTextElem' ? { type, payload: { text: payload.text } } : ({ type, payload } as ImContent)
}

/** Forwards a message to several chats, and tells the progress of each. */
export function useForwarding() {
  /** The progress for each receiver; empty while nothing is forwarded. */
  const deliveries = ref<{ name: string; progress: Progress }[]>([])

  function forward(message: ImMessage, targets: readonly Target[]): void {
    const box = outbox()
    const sender = messaging.userID
    const all = targets.map(({ name }) => shallowReactive({ name, progress: '' as Progress }))
    deliveries.value = all
    targets.forEach(({ kind, id }, place) => {
      const delivery = all[place]!
      setTimeout(async () => {
        if (messaging.userID !== sender) return // somebody else has signed in
        delivery.progress = '正在发送...'
        try {
          await box.send(ownMessage(kind, id, contentOf(message)))
          delivery.progress = '转发成功'
        } catch {
          delivery.progress = '转发失败'
        }
      }, place * gapMs)
    })
  }

  return {
    deliveries,
    /** Asks for confirmation, then forwards. Answers whether the person has agreed. */
    async ask(message: ImMessage, targets: readonly Target[]): Promise<boolean> {
      if (!targets.length) {
        toast('请选择转发对象', 2000)
        return false
      }
      const names = targets.map(({ name }) => name).join('\n')
      const isSure = await modal({ title: '是否发送到:', content: names })
      if (isSure) forward(message, targets)
      return isSure
    },
  }
}
