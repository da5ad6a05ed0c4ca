import type { ImPayloads } from '@/phone/outside/messaging'

const sign = 'kvpofile'
const separator = '$!&'

/** A file is sent as this text, once it was uploaded. */
export const fileText = (name: string, address: string) => [sign, name, address].join(separator)

/** Reads such a text; gives nothing for any other. */
export function fileOf(text: string): ImPayloads['TIMFileElem'] | undefined {
  const [first, fileName = '', fileUrl = ''] = text.split(separator)
  return first === sign ? { fileName, fileUrl } : undefined
}
