import { device } from '@/phone/device'
import { api, cm, failed, quietly } from '@/request'
import { session } from '@/store/session'

/** Where the service had nothing to explain. */
const explained = new Set<string>()

/**
 * The pictures that explain a page to somebody who still needs them, which the service decides. Once it has none, it isn't
 * asked again until the app is started anew: question cards and courses are opened all the time.
 */
export async function guideTo(type: string): Promise<string[]> {
  const { id, basic_type } = session.user ?? {}
  const guide = `${type} ${id} ${basic_type}`
  if (explained.has(guide)) return []
  const platform = device.type === 'pad' ? 'pad' : 'mobile'
  const reply = await cm<{ guides?: string[] } | null>(api.indexGuide, { type, platform }, quietly)
  if (failed(reply)) return []
  const pictures = reply?.guides ?? []
  if (!pictures.length) explained.add(guide)
  return pictures
}
