import type { VidAuth } from '@/phone/outside/downloads'

/** What the video service's player and its downloader take for a film. */
export const authFor = (vid: string, playAuth: string, address: string): VidAuth => ({
  vid,
  playAuth,
  region: 'cn-shanghai',
  address,
})
