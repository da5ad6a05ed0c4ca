import { messaging } from '@/phone/outside/messaging'
import { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { isTeacher } from '../requests'
import { useImLoaded } from '../useImLoaded'

/** The service's own account. Its chat keeps the page's usual title. */
const administrator = 'administrator'

const states = ['未知', '在线', '离线', '未登录']

/** Shows the other user's name as the page's title, and whether they are online unless they are a teacher. */
export function usePeer(id: string): void {
  const { title } = usePage()

  const peer = useImLoaded(async () => {
    const asked = isTeacher(id)
    const [profile] = await messaging.getUserProfile([id])
    if (!profile) return ''
    const name = profile.nick || profile.userID
    title.value = name
    const reply = await asked
    if (!failed(reply) && reply?.teacher === 1) return name
    const [status] = await messaging.getUserStatus([id])
    return (title.value = status ? `${name}(${states[status.statusType]})` : name)
  })
  if (id !== administrator) void peer.load()
}
