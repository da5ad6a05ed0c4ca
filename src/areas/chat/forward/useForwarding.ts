import { ref, shallowReactive } from 'vue'
import type { ImContent, ImMessage } from '@/phone/outside/messaging'
import { modal, toast } from '@/phone/overlays'
import { outbox } from '../outbox'
import { ownMessage } from '../ownMessage'
import type { Target } from './targets'

/** The time between two messages: all at once would be a burden to the service. */
const gapMs = 100

export type Progress = '正在发送...' | '转发成功' | '转发失败'

/** Leaves out the mentions: they belong to the chat that the message comes from. */
function contentOf({ type, payload }: ImMessage): ImContent {
  return type === 'TIMTextElem' ? { type, payload: { text: payload.text } } : ({ type, payload } as ImContent)
}

const isSame = (one: object, other: object) => JSON.stringify(one) === JSON.stringify(other)

/** Forwards a message to several chats, and tells the progress of each. `recalled` are the ids of recalled messages. */
export function useForwarding(recalled: () => ReadonlySet<string>) {
  /** The progress for each receiver; empty while nothing is forwarded. */
  const deliveries = ref<{ name: string; progress: Progress }[]>([])

  function forward(message: ImMessage, targets: readonly Target[]): void {
    const box = outbox()
    const content = contentOf(message)
    /** An earlier attempt that seems to have failed. It may have arrived: then a new message would be there twice. */
    const failedAt = (key: string) =>
      box.unsent.value.find(
        ({ state, message: { conversationID, payload } }) =>
          state === 'failed' && conversationID === key && isSame(payload, content.payload),
      )?.message
    deliveries.value = targets.map(({ key, kind, id, name }, place) => {
      const delivery = shallowReactive({ name, progress: '正在发送...' as Progress })
      box.send(failedAt(key) ?? ownMessage(kind, id, content), { afterMs: place * gapMs }).then(
        () => (delivery.progress = '转发成功'),
        () => (delivery.progress = '转发失败'),
      )
      return delivery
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
      if (!isSure) return false
      if (recalled().has(message.ID)) toast('该消息已撤回')
      else forward(message, targets)
      return true
    },
  }
}
