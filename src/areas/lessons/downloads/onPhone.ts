import { downloads, type NativeDownloadItem } from '@/phone/outside/downloads'

export async function downloadOf(vid: string): Promise<NativeDownloadItem | undefined> {
  return (await downloads.getAllDownloadVideos()).find(item => item.vid === vid)
}

export const isWhole = ({ progress }: NativeDownloadItem) => Number(progress) === 100

/** Where the film of a lesson is on the phone, if it is there whole. */
export async function keptFilm(vid: string): Promise<string | undefined> {
  const item = await downloadOf(vid)
  return item && isWhole(item) ? downloads.addressOf(item) : undefined
}
