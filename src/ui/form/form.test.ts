import { beforeEach, expect, test, vi } from 'vitest'
import { overlays } from '@/phone/overlays'
import type { Uploaded } from '@/request'
import { session } from '@/store/session'
import { formFor } from './formFor'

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

let forms = 0
const newForm = () => formFor(`form ${++forms}`, ['content'], { pictures: 3 })

async function choose(form: ReturnType<typeof newForm>, ...names: string[]) {
  chosen = names
  await form.pictures.add()
}

beforeEach(() => {
  session.start({ id: 1 })
  overlays.toast = undefined
})

test('a form is sent with every picture, once the last has arrived, and without those removed', async () => {
  const form = newForm()
  await choose(form, 'a', 'b', 'c', 'one too many')
  expect(form.pictures.shown).toHaveLength(3)
  arrives('b')
  await settled()
  form.pictures.remove(form.pictures.shown[1]!)
  const deliver = vi.fn(async () => true)
  void form.send(deliver)
  arrives('c')
  await settled()
  expect(deliver).not.toHaveBeenCalled()
  arrives('a')
  await settled()
  expect(deliver).toHaveBeenCalledWith({ content: '' }, ['/c', '/a'])
  expect(form.pictures.shown).toHaveLength(0)
})

test('a lost picture is taken out and told, and holds up the form that waited for it', async () => {
  const form = newForm()
  await choose(form, 'a', 'b')
  const deliver = vi.fn(async () => true)
  const sent = form.send(deliver)
  end.a!()
  expect(await sent).toBe(false)
  expect(overlays.toast?.text).toBe('上传失败请重试！')
  expect([deliver.mock.calls.length, form.pictures.shown.length]).toEqual([0, 1])
  arrives('b')
  expect(await form.send(deliver)).toBe(true)
})

test('what waits for a picture is not sent in the name of somebody who has signed in since', async () => {
  const form = newForm()
  form.filled.content = 'mine'
  await choose(form, 'a')
  const deliver = vi.fn(async () => true)
  const sent = form.send(deliver)
  session.start({ id: 2 })
  arrives('a')
  expect([await sent, deliver.mock.calls.length, form.filled.content]).toEqual([false, 0, 'mine'])
})

test('a form belongs to its subject, from whichever page it is filled in and sent', async () => {
  const form = newForm()
  form.filled.content = 'mine'
  const again = () => formFor(`form ${forms}`, ['content'], { pictures: 3 })
  let arrive!: (hasArrived: boolean) => void
  const send = () => again().send(() => new Promise(answer => (arrive = answer)))

  const lost = send()
  await settled()
  again().discard()
  expect([again().isSending, await form.send(async () => true)]).toEqual([true, undefined])
  arrive(false)
  await lost
  expect([form.isSending, form.filled.content]).toEqual([false, 'mine'])

  session.start({ id: 2 })
  expect(again().filled.content).toBe('')
  session.start({ id: 1 })
  const sent = send()
  await settled()
  arrive(true)
  await sent
  expect([form.filled.content, again().filled.content]).toEqual(['', ''])
})

test('what was written before the sign-in that sending asks for is there after it', async () => {
  session.end()
  const write = () => formFor('feedback', ['content'], { pictures: 1 })
  write().filled.content = '夜里太亮'
  await choose(write(), 'a')
  arrives('a')
  await settled()
  session.start({ id: 2 })
  expect([write().filled.content, write().pictures.shown.length]).toEqual(['夜里太亮', 1])
  session.end()
  expect(write().filled.content).toBe('')
})
