import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, ref } from 'vue'
import type { FilmToShow, HearFilm, ShownFilm } from '@/phone/outside/player'
import { Page, pageKey } from '@/phone/pages/page'
import type { Film } from './types'
import { useFilm, type FilmEngine } from './useFilm'

/** A player whose film goes on when it is told to. It jumps late, and talks on when it was closed. */
class Shown implements ShownFilm {
  src: unknown
  currentTime = 0
  paused = true
  arrive = () => {}

  constructor(
    { source }: FilmToShow,
    readonly hear: HearFilm,
  ) {
    this.src = source
  }
  play = () => this.become(false, 'play', 'playing')
  pause = () => this.become(true, 'pause')
  seek = (to: number) => {
    this.currentTime = to
    return new Promise<void>(there => (this.arrive = there))
  }
  setSpeed = vi.fn()
  setVolume = vi.fn()
  close = vi.fn()
  become(paused: boolean, ...news: ('play' | 'playing' | 'pause')[]) {
    if (this.paused === paused) return
    this.paused = paused
    news.forEach(name => this.hear(name))
  }
  async goTo(time: number) {
    this.arrive()
    await new Promise(done => setTimeout(done))
    this.currentTime = time
    this.hear('time', time)
  }
}

let engine: FilmEngine
let video: Shown
let page: Page
const heard = vi.fn()
const askAgain = vi.fn(() => false)
vi.mock('@/phone/outside/player', () => ({
  player: { open: (film: FilmToShow, _: unknown, hear: HearFilm) => (video = new Shown(film, hear)) },
}))

beforeEach(() => {
  heard.mockClear()
  page = new Page('pages/set/set', {}, {}, () => {})
  page.setMounted()
  page.place(true, true)
  const app = createApp({
    setup() {
      engine = useFilm(ref(document.body), heard, askAgain)
      return () => null
    },
  })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
})

/** What the player tells once it knows the film. */
function arrive(film?: Film, qualities?: string[]): void {
  if (film) engine.open(film)
  video.hear('ready', 300, qualities)
}

test('no more of a trial is seen than may be, wherever the person jumps', async () => {
  arrive({ source: '/a.mp4', trial: 60 })
  engine.play()
  await video.goTo(59.9)
  expect(video.paused).toBe(false)
  await video.goTo(60.1)
  expect(video.paused).toBe(true)
  engine.seek(200)
  expect(video.currentTime).toBe(60)
  engine.play()
  await video.goTo(60)
  expect(video.paused).toBe(true)
  expect(heard.mock.calls.flat().filter(news => news === 'trialEnded')).toHaveLength(2)

  arrive({ source: '/a.mp4', locked: true })
  engine.play()
  engine.seek(200)
  expect([video.paused, video.currentTime]).toEqual([true, 0])
  expect(heard).toHaveBeenLastCalledWith('locked')
})

test('another quality goes on where the film was; another film starts where it is to', async () => {
  const source = ['FD', 'HD'].map(name => ({ name, address: `/${name}.m3u8` }))
  arrive({ source, quality: '超清', start: 125 })
  expect([video.src, video.currentTime]).toEqual(['/HD.m3u8', 125])
  engine.play()
  await video.goTo(130)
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

test('from another address a film goes on where it is, and plays only if it did or is waited for', async () => {
  const goOn = (source: string) => arrive({ source, start: 3, goesOn: true })
  arrive({ source: '/a.mp4', start: 125 })
  engine.play()
  await video.goTo(298)
  goOn('/b.mp4')
  expect([video.src, video.currentTime, video.paused]).toEqual(['/b.mp4', 298, false])
  engine.pause()
  goOn('/c.mp4')
  expect([video.src, video.currentTime, video.paused]).toEqual(['/c.mp4', 298, true])

  askAgain.mockReturnValueOnce(true)
  video.hear('error')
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
  video.play()
  expect(video.paused).toBe(true)
  engine.open({ source: '/late.mp4' }, true)
  expect(video.paused).toBe(true)
})

test('while a player is on its way to a place, nobody hears of the one before; of a closed film nothing is heard', async () => {
  arrive({ source: '/a.mp4', start: 125 })
  engine.play()
  video.hear('time', 0.2)
  expect(engine.position.value).toBe(125)
  await video.goTo(121)
  expect(engine.position.value).toBe(121)

  const closed = video
  arrive({ source: '/b.mp4' })
  heard.mockClear()
  closed.hear('time', 130)
  closed.hear('ended')
  expect([heard.mock.calls, engine.position.value]).toEqual([[], 0])
})

test('the player tells the qualities of a credential, and is opened anew for another one', async () => {
  const source = { vid: 'vod', playAuth: 'eyJ', region: '', address: '' }
  arrive({ source, quality: '高清' }, ['FD', 'SD'])
  expect(engine.quality.value).toEqual({ name: 'SD' })
  engine.play()
  await video.goTo(130)
  engine.setQuality(engine.qualities.value[0]!)
  arrive(undefined, ['FD', 'SD'])
  expect([engine.quality.value, video.src, video.currentTime, video.paused]).toEqual([
    { name: 'FD' },
    source,
    130,
    false,
  ])
})

test('a new credential waits until the player refuses the one that it has', async () => {
  const source = { vid: 'vod', playAuth: 'old', region: '', address: '' }
  arrive({ source })
  engine.play()
  await video.goTo(130)
  const before = video
  const newer = { ...source, playAuth: 'new' }
  engine.open({ source: newer, goesOn: true })
  expect(video).toBe(before)
  video.hear('error')
  arrive()
  expect([video.src, video.currentTime, video.paused]).toEqual([newer, 130, false])
  video.hear('error')
  expect(heard).toHaveBeenLastCalledWith('failed')
})

test('a film that only goes on loading can be tried again, and plays if it comes after all', () => {
  vi.useFakeTimers()
  arrive({ source: '/a.mp4' })
  engine.play()
  video.hear('waiting')
  vi.advanceTimersByTime(60_000)
  expect([engine.state.value, heard.mock.lastCall]).toEqual(['failed', ['failed']])
  video.hear('playing')
  expect(engine.state.value).toBe('playing')
  vi.useRealTimers()
})
