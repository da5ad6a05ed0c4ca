import { copyText } from '@/phone/clipboard'
import type { ImMessage } from '@/phone/outside/messaging'
import { actionSheet, toast } from '@/phone/overlays'
import { showWork } from '@/ui/atWork'
import type { useChat } from '../useChat'

async function copy({ type, payload }: ImMessage): Promise<void> {
  if (type !== 'TIMTextElem') toast('只可复制文本内容')
  else toast((await copyText(payload.text)) ? '内容已复制' : '复制失败')
}

/**
 * The menu of a long press on a message. One that arrives while its menu stands open is still deleted for everybody, as
 * the person takes it for unsent.
 */
export function messageActions(
  { unsent, recall, remove, callOff }: ReturnType<typeof useChat>,
  forward: (message: ImMessage) => void,
) {
  const ofUnsent = [
    { name: '复制', run: copy },
    { name: '删除', run: callOff },
  ]
  const ofSent = [
    { name: '撤回', run: (message: ImMessage) => showWork(recall(message)) },
    { name: '复制', run: copy },
    { name: '删除', run: (message: ImMessage) => showWork(remove(message)) },
    { name: '转发', run: forward },
  ]
  return async (message: ImMessage): Promise<void> => {
    const actions = unsent.value.has(message.ID) ? ofUnsent : ofSent
    const chosen = await actionSheet(actions.map(({ name }) => name))
    void actions[chosen]?.run(message)
  }
}
