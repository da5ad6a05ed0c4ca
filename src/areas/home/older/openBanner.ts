import { openPath } from '@/phone/pages'
import { debounce } from '@/utils/debounce'
import type { OlderBanner } from './types'

/** These banners lead to pages of the app only. */
export async function openBanner({ applet_url }: OlderBanner): Promise<void> {
  if (applet_url && (await debounce(500))) openPath(applet_url)
}
