import type { ImPayloads } from '@/phone/outside/messaging'

const sign = 'kvpofile'
const separator = '$!&'

/** The text by which an uploaded file is sent. */
export const fileText = (name: string, address: string) => [sign, name, address].join(separator)

/** The file that a text stands for, if it does. */
export function fileOf(text: string): ImPayloads['TIMFileElem'] | undefined {
  const [first, fileName = '', fileUrl = ''] = text.split(separator)
  return first === sign ? { fileName, fileUrl } : undefined
}
