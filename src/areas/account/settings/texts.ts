import type { DeviceBinding } from '../types'

/** How lessons are played, by what is stored under `videoTypePlay`. */
export const playModeNames = { 1: 'STS模式', 2: '普通模式', 3: '优越模式' } as const

export type PlayModeNumber = keyof typeof playModeNames

/** What the settings say about each state of the device binding, and ask when it is tapped. */
export const bindingTexts: Record<DeviceBinding['status'], { state: string; question?: string }> = {
  0: { state: '待审核', question: '已在申请审核中' },
  1: { state: '已锁定设备', question: '是否申请解绑设备?' },
  2: { state: '解绑被拒绝', question: '请联系老师进行相关操作' },
  3: { state: '未绑定设备' },
}

const units = ['B', 'KB', 'MB', 'GB']

/** 1536 gives "1.50KB"; nothing gives "", because nothing needs to be said. */
export function fileSize(bytes: number): string {
  if (!bytes) return ''
  const unit = Math.min(Math.floor(Math.log2(bytes) / 10), 3)
  return (bytes / 1024 ** unit).toFixed(unit && 2) + units[unit]
}
