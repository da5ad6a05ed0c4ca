import { openPath } from '@/phone/pages'
import type { OlderBanner } from './types'

/** These banners lead to pages of the app only. */
export function openBanner({ applet_url }: OlderBanner): void {
  if (applet_url) openPath(applet_url)
}
