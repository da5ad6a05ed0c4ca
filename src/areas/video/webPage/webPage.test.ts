import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useFrameMessages } from './messages'
import { filmOf } from './query'
import { serviceFor } from './requests'

test('only the window on the other side of the frame is heard, and only with messages', () => {
  const other = { postMessage: vi.fn() } as unknown as Window
  const heard = vi.fn()
  const scope = effectScope()
  const post = scope.run(() => useFrameMessages(() => other, heard))!
  const arrive = (source: object | null, origin: string, data: unknown) =>
    dispatchEvent(Object.assign(new Event('message'), { source, origin, data }))

  arrive({}, location.origin, { type: 'play' })
  arrive(null, location.origin, { type: 'play' })
  arrive(other, 'https://elsewhere.example', { type: 'play' })
  arrive(other, location.origin, 'play')
  expect(heard).not.toHaveBeenCalled()
  arrive(other, location.origin, { type: 'play' })
  expect(heard).toHaveBeenCalledExactlyOnceWith({ type: 'play' })
  post({ name: 'token' })
  expect(other.postMessage).toHaveBeenCalledExactlyOnceWith({ name: 'token' }, location.origin)

  scope.stop()
  arrive(other, location.origin, { type: 'play' })
  expect(heard).toHaveBeenCalledTimes(1)
})

test('a lesson plays by its credential or its address, as far as it may be seen', () => {
  const lesson = {
    video_id: 'vod',
    auth: 'false',
    videoUrl: '/a.mp4',
    seek: '125',
    try_num: '0',
    lock_status: '1',
  }
  expect(filmOf(lesson)).toMatchObject({ source: '/a.mp4', start: 125, trial: 0, locked: false })
  const credential = { vid: 'vod', playAuth: 'eyJ/a+b==', address: '/a.mp4' }
  expect(filmOf({ ...lesson, auth: 'eyJ/a+b==' }).source).toMatchObject(credential)
  expect(filmOf({ ...lesson, lock_status: '0' }).locked).toBe(true)
  expect(filmOf({ ...lesson, lock_status: '0', try_num: '60' })).toMatchObject({ locked: false, trial: 60 })
})

test('the token goes to the first host of the list, unless anybody could listen there', async () => {
  const asked: [url: string, token?: string][] = []
  let hosts: unknown = ['http://elsewhere.example']
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, { headers } = {}) => {
    asked.push([String(url), (headers as Record<string, string> | undefined)?.Authorization])
    const lists = [{ Definition: 'FD', PlayURL: '/fd.m3u8' }]
    return Response.json(String(url).includes('video_play') ? { code: 1, data: { lists } } : hosts)
  })
  const service = serviceFor(Promise.resolve('secret'), false)
  expect(await service.qualities('7')).toBeUndefined()
  expect(asked.some(([, token]) => token)).toBe(false)

  hosts = ['https://a.example', 'https://b.example']
  expect(await service.qualities('7')).toEqual([{ name: 'FD', address: '/fd.m3u8' }])
  expect(asked.at(-1)).toEqual(['https://a.example/index/course/video_play?id=7', 'secret'])
})
