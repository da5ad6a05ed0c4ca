import { send } from './network'

/** Files from the network that the phone may throw away at any time. What the person made is never among them. */
const name = 'files'

/** Some browsers keep no files: for pages that came over an unsafe connection, or for people who forbid it. */
const openCache = async () => (self.caches ? caches.open(name).catch(() => undefined) : undefined)

/** A file from the network, or the copy that was kept of it. Gives `undefined` when it cannot be had. */
export async function fetchFile(url: string): Promise<Blob | undefined> {
  const cache = await openCache()
  const kept = await cache?.match(url)
  if (kept) return kept.blob()
  const reply = await send({ url }).catch(() => undefined)
  if (reply?.status !== 200) return undefined
  const file = await reply.blob()
  await cache?.put(url, new Response(file)).catch(() => {}) // on a full phone it is loaded again the next time
  return file
}

/** In bytes. */
export async function cacheSize(): Promise<number> {
  const cache = await openCache()
  const files = (await cache?.matchAll()) ?? []
  const blobs = await Promise.all(files.map(file => file.blob()))
  return blobs.reduce((sum, { size }) => sum + size, 0)
}

export async function clearCache(): Promise<void> {
  if (self.caches) await caches.delete(name).catch(() => {})
}
