import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { overlays } from '@/phone/overlays'
import type { Uploaded } from '@/request'
import { usePictures } from './usePictures'

/** Ends the upload of the file with this name: with an address, or without one when it got lost. */
const end: Record<string, (reply?: Uploaded) => void> = {}
let chosen: string[] = []

vi.mock('@/phone/files', () => ({
  choosePictures: async (count: number) => chosen.slice(0, count).map(name => new File([], name)),
}))
vi.mock('@/request', () => ({
  upload: (file: File) => new Promise(resolve => (end[file.name] = resolve)),
}))

const settled = () => new Promise(done => setTimeout(done))
const arrives = (name: string) => end[name]!({ url: `/${name}`, fullurl: `https://files/${name}` })

async function choose(...names: string[]) {
  const pictures = effectScope().run(() => usePictures(3))!
  chosen = names
  await pictures.add()
  return pictures
}

beforeEach(() => (overlays.toast = undefined))

test('a form is sent with every picture, once the last has arrived, and without those removed', async () => {
  const pictures = await choose('a', 'b', 'c', 'one too many')
  expect(pictures.shown.value).toHaveLength(3)
  arrives('b')
  await settled()
  pictures.remove(pictures.shown.value[1]!)
  const sent = vi.fn()
  void pictures.arrived().then(sent)
  arrives('c')
  await settled()
  expect(sent).not.toHaveBeenCalled()
  arrives('a')
  await settled()
  expect(sent).toHaveBeenCalledWith(['/c', '/a'])
  expect(overlays.loading).toBeUndefined()
})

test('a lost picture is taken out and told, and holds up the form that waited for it', async () => {
  const pictures = await choose('a', 'b')
  const sent = pictures.arrived()
  end.a!()
  expect(await sent).toBeUndefined()
  expect(overlays.toast?.text).toBe('上传失败请重试！')
  expect(pictures.shown.value).toHaveLength(1)
  arrives('b')
  expect(await pictures.arrived()).toEqual(['/b'])
})
