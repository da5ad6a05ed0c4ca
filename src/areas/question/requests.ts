import { api, cm, failed } from '@/request'

/** Where the film with this id plays from; nothing when the service doesn't say. */
export async function streamOf(video_id: string): Promise<string | undefined> {
  const reply = await cm<{ lists?: { PlayURL: string }[] }>(api.indexExamVideo_auth, { video_id })
  return failed(reply) ? undefined : reply?.lists?.[0]?.PlayURL
}

/** The same film as a plain file. */
export async function fileOf(video_id: string): Promise<string | undefined> {
  const reply = await cm<{ info?: { FileURL: string } }>(api.indexExamVideo_url, { video_id })
  return failed(reply) ? undefined : reply?.info?.FileURL
}
