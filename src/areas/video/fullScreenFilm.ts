import type { Query } from '@/phone/pages'
import { parsed } from '@/utils/parsed'
import { qualityCode } from './qualities'
import type { Definition } from './types'

interface VideoInfo {
  encrypt?: string
  video_url?: string
  cover_img?: string
}

/** Where the film is, if this page can play it: one in pieces in the quality that was chosen last. */
function addressOf({ encrypt, video_url }: VideoInfo, lists: unknown, quality: string): string | undefined {
  if (encrypt === 'AliyunVoDEncryption') return video_url
  if (encrypt !== 'HLSEncryption' || !Array.isArray(lists)) return undefined
  const definitions = lists as Definition[]
  const chosen = definitions.find(({ Definition }) => Definition === qualityCode(quality))
  return (chosen ?? definitions[0])?.PlayURL
}

/** The web page that plays what the full-screen page was opened with. */
export function filmPageAddress({ curdata, palyVideo_lists }: Query, quality: string): string | undefined {
  const info = parsed<VideoInfo>(curdata) ?? {}
  const playurl = addressOf(info, parsed(palyVideo_lists), quality)
  const screendata = JSON.stringify({ scrHeight: innerHeight, scrWidth: innerWidth })
  const query = new URLSearchParams({ playurl: playurl ?? '', screendata, cover: info.cover_img ?? '' })
  return playurl && `/hybrid/html/aliyunplayer.html?${query}`
}
