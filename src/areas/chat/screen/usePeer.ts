import { watch } from 'vue'
import { messaging } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { store } from '@/store'
import { isTeacher } from '../requests'

/** The service's own account: a chat with it has no title of its own. */
const administrator = 'administrator'

const states = ['未知', '在线', '离线', '未登录']

/** Names the page after the other user. Of whoever is no teacher it also says whether they are there. */
export function usePeer(id: string): void {
  const { title } = usePage()

  async function read(): Promise<void> {
    const asked = isTeacher(id)
    const [peer] = await messaging.getUserProfile([id])
    if (!peer) return
    const name = peer.nick || peer.userID
    title.value = name
    const reply = await asked
    if (!failed(reply) && Number(reply.teacher) === 1) return
    const [status] = await messaging.getUserStatus([id])
    if (status) title.value = `${name}(${states[status.statusType]})`
  }

  watch(
    () => store.imStatus === 1,
    isOnline => isOnline && id !== administrator && void read().catch(() => {}),
    { immediate: true },
  )
}
