import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref, shallowRef } from 'vue'
import { overlays } from '@/phone/overlays'
import type { AskComments, Film } from './types'
import { useComments, type CommentsOfFilm } from './useComments'
import type { FilmEngine } from './useFilm'

const ask = vi.fn<AskComments>()
const position = ref(0)
const film = shallowRef<Film>()
let scope = effectScope()
let comments: CommentsOfFilm

async function playTo(...seconds: number[]): Promise<void> {
  for (const second of seconds) {
    position.value = second
    comments.follow(second)
    await vi.advanceTimersByTimeAsync(0)
  }
}
const texts = () => comments.flying.value.map(({ text }) => text)

beforeEach(async () => {
  vi.useFakeTimers()
  ask.mockReset().mockResolvedValue([{ stime: 2000, text: '来了' }])
  film.value = { source: '/a.mp4', lesson: 1 }
  const engine = { film, position } as unknown as FilmEngine
  scope = effectScope()
  comments = scope.run(() => useComments(engine, ref(true), ask))!
  await nextTick()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('each part of a film is asked for once, and again a while after it failed', async () => {
  ask.mockResolvedValueOnce(undefined)
  await playTo(0.5, 1, 1.5)
  expect(ask).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(10_000)
  await playTo(1.6, 2.1, 2.6)
  expect(ask).toHaveBeenCalledTimes(2)
  expect(texts()).toEqual(['来了'])
  await playTo(300.2, 300.7)
  expect(ask.mock.calls.slice(2)).toEqual([[1, 300_000, 599_999]])
})

test('what arrives after another film was opened does not fly over it', async () => {
  let arrive!: (list: { stime: number; text: string }[]) => void
  ask.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  await playTo(0.5)
  film.value = { source: '/b.mp4', lesson: 2 }
  await nextTick()
  arrive([{ stime: 900, text: '上一节' }])
  ask.mockResolvedValue([])
  await playTo(0.5, 1)
  expect(texts()).toEqual([])
})

test('a comment is said once, at its moment, unless it is lost; one that is too long leaves the text before it', async () => {
  await playTo(61.2345)
  comments.type(' 滴速怎么算？ ')
  comments.type('很'.repeat(21))
  expect(overlays.toast?.text).toBe('弹幕长度不能超过20个字符')
  expect(comments.say()).toEqual({ stime: 61234, content: '滴速怎么算？' })
  expect(comments.say()).toBeUndefined()
  await playTo(61.7)
  expect(texts()).toEqual(['滴速怎么算？'])
  comments.lost()
  await playTo(61, 61.5)
  expect(texts(), 'nobody has got it').toEqual([])
  expect(comments.say()).toEqual({ stime: 61234, content: '滴速怎么算？' })
})
