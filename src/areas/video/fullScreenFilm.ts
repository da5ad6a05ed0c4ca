import type { Query } from '@/phone/pages'
import { parsed } from '@/utils/parsed'
import type { Film } from './types'

interface VideoInfo {
  encrypt?: string
  video_url?: string
  cover_img?: string
}
interface Definition {
  Definition: string
  PlayURL: string
}

/** What the page is opened with: a lesson's video and its qualities. Videos of another provider play elsewhere. */
export function filmOf({ curdata, palyVideo_lists }: Query, quality = 'FD'): Film | undefined {
  const { encrypt, video_url, cover_img: cover } = parsed<VideoInfo>(curdata) ?? {}
  if (encrypt === 'AliyunVoDEncryption' && video_url) return { source: video_url, cover }
  const lists = parsed<Definition[]>(palyVideo_lists)
  if (encrypt !== 'HLSEncryption' || !Array.isArray(lists) || !lists.length) return undefined
  return {
    source: lists.map(({ Definition, PlayURL }) => ({ name: Definition, address: PlayURL })),
    quality,
    cover,
  }
}
