import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, ref } from 'vue'
import { Page, pageKey } from '@/phone/pages/page'
import type { Film } from './types'
import { useFilm, type FilmEngine } from './useFilm'

/** A video element whose film is there at once, and goes on when it is told to. */
class Video extends EventTarget {
  src = ''
  duration = 300
  currentTime = 0
  readyState = 4
  paused = true
  ended = false
  play = async () => this.become(false, 'play', 'playing')
  pause = () => this.become(true, 'pause')
  removeAttribute = () => (this.src = '')
  load = () => (this.paused = true)
  canPlayType = () => 'maybe'

  constructor(readonly told: (news: string) => void) {
    super()
  }
  become(paused: boolean, ...news: string[]) {
    if (this.paused === paused) return
    this.paused = paused
    news.forEach(this.told)
  }
  goTo(time: number) {
    this.currentTime = time
    this.told('timeupdate')
  }
}

let engine: FilmEngine
let video: Video
let page: Page
const heard = vi.fn()
const askAgain = vi.fn(() => false)

beforeEach(() => {
  heard.mockClear()
  page = new Page('pages/set/set', {}, {}, () => {})
  page.setMounted()
  page.place(true, true)
  const app = createApp({
    setup() {
      video = new Video(news => engine.listeners[news as keyof FilmEngine['listeners']]())
      engine = useFilm(ref(video as never), heard, askAgain)
      return () => null
    },
  })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
})

/** What the browser does once it knows the film. */
function arrive(film?: Film): void {
  if (film) engine.open(film)
  video.currentTime = 0
  video.told('loadedmetadata')
}

test('no more of a trial is seen than may be, wherever the person jumps', () => {
  arrive({ source: '/a.mp4', trial: 60 })
  engine.play()
  video.goTo(59.9)
  expect(video.paused).toBe(false)
  video.goTo(60.1)
  expect(video.paused).toBe(true)
  engine.seek(200)
  expect(video.currentTime).toBe(60)
  engine.play()
  video.goTo(60)
  expect(video.paused).toBe(true)
  expect(heard.mock.calls.flat().filter(news => news === 'trialEnded')).toHaveLength(2)

  arrive({ source: '/a.mp4', locked: true })
  engine.play()
  engine.seek(200)
  expect([video.paused, video.currentTime]).toEqual([true, 0])
  expect(heard).toHaveBeenLastCalledWith('locked')
})

test('another quality goes on where the film was; another film starts where it is to', () => {
  const source = ['FD', 'HD'].map(name => ({ name, address: `/${name}.m3u8` }))
  arrive({ source, quality: '超清', start: 125 })
  expect([video.src, video.currentTime]).toEqual(['/HD.m3u8', 125])
  engine.play()
  video.goTo(130)
  engine.setQuality(source[0]!)
  arrive()
  expect([video.src, video.currentTime, video.paused]).toEqual(['/FD.m3u8', 130, false])
  arrive({ source: '/next.mp4' })
  expect([video.src, video.currentTime, video.paused]).toEqual(['/next.mp4', 0, true])
})

test('a film that was left near its end, or that of its trial, begins anew', () => {
  const startOf = (film: Partial<Film>) => {
    arrive({ source: '/a.mp4', ...film })
    return [video.currentTime, engine.position.value]
  }
  expect(startOf({ start: 290 })).toEqual([290, 290])
  expect(startOf({ start: 297 })).toEqual([0, 0])
  expect(startOf({ start: 59, trial: 60 })).toEqual([0, 0])
  expect(startOf({ start: 59 })).toEqual([59, 59])
})

test('from another address a film goes on where it is, and plays only if it did or is waited for', () => {
  const goOn = (source: string) => arrive({ source, start: 3, goesOn: true })
  arrive({ source: '/a.mp4', start: 125 })
  engine.play()
  video.goTo(298)
  goOn('/b.mp4')
  expect([video.src, video.currentTime, video.paused]).toEqual(['/b.mp4', 298, false])
  engine.pause()
  goOn('/c.mp4')
  expect([video.src, video.currentTime, video.paused]).toEqual(['/c.mp4', 298, true])

  askAgain.mockReturnValueOnce(true)
  video.told('error')
  engine.play()
  expect([askAgain.mock.calls.length, video.src, video.paused]).toEqual([1, '/c.mp4', true])
  goOn('/d.mp4')
  expect([video.src, video.currentTime, video.paused]).toEqual(['/d.mp4', 298, false])
})

test('a page that is covered plays nothing', () => {
  arrive({ source: '/a.mp4' })
  engine.play()
  page.place(false, true)
  expect(video.paused).toBe(true)
  void video.play()
  expect(video.paused).toBe(true)
  engine.open({ source: '/late.mp4' }, true)
  expect(video.paused).toBe(true)
})
