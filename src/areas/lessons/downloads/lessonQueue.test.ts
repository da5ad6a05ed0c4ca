import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'

const film = 'a film in pieces'
const files = new Map<string, Blob>()
vi.mock('@/phone/keptFiles', () => ({
  keptFiles: {
    get: async (name: string) => files.get(name),
    put: async (name: string, file: Blob) => void files.set(name, file),
    remove: async (name: string) => void files.delete(name),
  },
}))

/** Where each answer began. */
let asked: number[] = []
/** Sends six bytes, and the rest once it is let go. */
let letGo = () => {}
vi.stubGlobal(
  'fetch',
  async (_: string, { headers, signal }: { headers: { Range?: string }; signal: AbortSignal }) => {
    const from = Number(headers.Range?.match(/\d+/)?.[0] ?? 0)
    asked.push(from)
    const text = new TextEncoder().encode(film.slice(from))
    const body = new ReadableStream({
      start(stream) {
        stream.enqueue(text.slice(0, 6))
        signal.addEventListener('abort', () => stream.error(signal.reason))
        letGo = () => (stream.enqueue(text.slice(6)), stream.close())
      },
    })
    return new Response(body, { status: from ? 206 : 200, headers: { 'content-length': `${text.length}` } })
  },
)

const lesson = { chapter_id: 7, name: '../静脉输液', url: 'https://films/7' }
const queued = (list: 'downloading_List' | 'download_List') =>
  ((storage.get(list) ?? []) as { chapter_id: number }[]).map(({ chapter_id }) => chapter_id)

const heard: string[] = []

/** The app as it starts, with what the phone has kept. */
async function launch() {
  vi.resetModules()
  const { events } = await import('@/phone/events')
  events.on('state', news => heard.push(news))
  events.on('7', () => heard.push('7 is there'))
  return (await import('./lessonQueue')).downloader
}

beforeEach(() => {
  localStorage.clear()
  files.clear()
  asked = []
})

test('a queued lesson goes on where it was paused, also after the app was closed, and is queued once', async () => {
  let downloader = await launch()
  await downloader.createDownload(lesson)
  downloader.start(7)
  const [task] = await downloader.getEnumerate()
  await vi.waitUntil(() => task!.downloadedSize === 6)
  downloader.pause(7)
  await vi.waitUntil(() => files.size)

  downloader = await launch()
  downloader.resume(7)
  downloader.start(7)
  await vi.waitUntil(() => asked.length === 2)
  letGo()
  await vi.waitUntil(() => queued('download_List').length)
  expect(asked).toEqual([0, 6])
  expect([queued('downloading_List'), queued('download_List')]).toEqual([[], [7]])
  expect([[...files.keys()], await files.get('_downloads/7')!.text()]).toEqual([['_downloads/7'], film])

  const state = (number: number, id: number) => JSON.stringify({ state: number, chapter_id: id })
  expect(heard).toEqual([state(3, 7), state(5, 7), state(3, 7), state(3, 7), '7 is there'])

  await downloader.createDownload(lesson)
  expect(queued('downloading_List')).toEqual([])
})

test('what had arrived when the app was left stays, though the phone ends the app', async () => {
  let downloader = await launch()
  await downloader.createDownload(lesson)
  downloader.start(7)
  const [task] = await downloader.getEnumerate()
  await vi.waitUntil(() => task!.downloadedSize === 6)
  const { appLife } = await import('@/phone/lifecycle')
  appLife.emit('hide')

  downloader = await launch()
  downloader.start(7)
  await vi.waitUntil(() => asked.length === 2)
  expect(asked).toEqual([0, 6])
})
