import { api, cm, failed, type Reply } from '@/request'

/** Where the film with this id plays from; nothing when the service doesn't say. */
export async function streamOf(video_id: string): Promise<Reply<string>> {
  const reply = await cm<{ lists?: { PlayURL: string }[] }>(api.indexExamVideo_auth, { video_id })
  return failed(reply) ? reply : reply?.lists?.[0]?.PlayURL
}

/** The same film as a plain file. */
export async function fileOf(video_id: string): Promise<Reply<string>> {
  const reply = await cm<{ info?: { FileURL: string } }>(api.indexExamVideo_url, { video_id })
  return failed(reply) ? reply : reply?.info?.FileURL
}
