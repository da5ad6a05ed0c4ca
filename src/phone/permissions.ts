import { device } from './device'
import { modal } from './overlays'
import { storage } from './storage'

type Permission = 'camera' | 'album' | 'call'

/** "later" is a refusal after which the phone may ask once more, "refused" one for good. */
type Answer = 'granted' | 'later' | 'refused'

declare module './storage' {
  interface StoredValues {
    /** What the person answered when the phone asked. */
    permissions: Partial<Record<Permission, Answer>>
  }
}

const questions: Record<Permission, string> = {
  camera: '允许“Quillon教育”拍摄照片？',
  album: '允许“Quillon教育”访问相册？',
  call: '允许“Quillon教育”拨打电话？',
}

function keep(permission: Permission, answer: Answer): Answer {
  storage.set('permissions', { ...storage.get('permissions'), [permission]: answer })
  return answer
}

/** Android's permissions. An iPhone asks by itself at the moment of use, so there everything counts as granted. */
export const permissions = {
  granted(...asked: Permission[]): boolean {
    const answers = storage.get('permissions') ?? {}
    return device.platform === 'ios' || asked.every(permission => answers[permission] === 'granted')
  },

  grant(...given: Permission[]): void {
    for (const permission of given) keep(permission, 'granted')
  },

  /** Lets the phone ask the person, unless they have answered for good. */
  async ask(permission: Permission): Promise<Answer> {
    if (permissions.granted(permission)) return 'granted'
    const before = storage.get('permissions')?.[permission]
    if (before === 'refused') return before
    const allowed = await modal({ title: questions[permission], confirmText: '允许', cancelText: '拒绝' })
    return keep(permission, allowed ? 'granted' : before ? 'refused' : 'later')
  },

  /** Stands in for the phone's own settings, where a refusal can be taken back. */
  async openSettings(permission: Permission): Promise<void> {
    const text = {
      title: '手机设置',
      content: questions[permission],
      confirmText: '允许',
      cancelText: '拒绝',
    }
    keep(permission, (await modal(text)) ? 'granted' : 'refused')
  },
}
