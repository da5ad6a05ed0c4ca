import type Hls from 'hls.js/light'
import type { FilmSource, HearFilm, VideoPlayer } from './client'

const playlist = 'application/vnd.apple.mpegurl'
const isPlaylist = (address: string) => /\.m3u8($|\?)/.test(address)

/** The sample service gives an address as the credential. Any other one is for the video service's own player. */
function addressIn(source: FilmSource): string {
  if (typeof source === 'string') return source
  if ('SecurityToken' in source) return source.SecurityToken
  return /^(\/|https?:)/.test(source.playAuth) ? source.playAuth : source.address
}

/** A box keeps its video element: one that was started by a tap may start the next film by itself. */
function elementIn(box: HTMLElement): HTMLVideoElement {
  const known = box.querySelector('video')
  if (known) return known
  const video = Object.assign(document.createElement('video'), {
    playsInline: true,
    preload: 'auto',
    ariaLabel: '视频',
  })
  Object.assign(video.style, { position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' })
  box.append(video)
  return video
}

/** What the browser's events mean to the app. */
const events: { [event: string]: (hear: HearFilm, video: HTMLVideoElement) => void } = {
  loadedmetadata: (hear, { duration }) => hear('ready', duration),
  durationchange: (hear, { duration }) => hear('length', duration || 0),
  timeupdate: (hear, { currentTime }) => hear('time', currentTime),
  play: hear => hear('play'),
  playing: hear => hear('playing'),
  waiting: hear => hear('waiting'),
  // An ended film pauses, too.
  pause: (hear, { ended }) => ended || hear('pause'),
  ended: hear => hear('ended'),
  error: hear => hear('error'),
}

/** Plays what has an address. */
export const browserPlayer: VideoPlayer = {
  open({ source }, box, hear) {
    const video = elementIn(box)
    const listening = new AbortController()
    const detach = attach(video, addressIn(source))
    for (const [event, tell] of Object.entries(events))
      video.addEventListener(event, () => tell(hear, video), listening)
    return {
      // A browser may refuse to start what nobody has tapped: the film stands still then.
      play: () => void video.play().catch(() => {}),
      pause: () => video.pause(),
      seek: async seconds => void (video.currentTime = seconds),
      // A new source goes back to the default one.
      setSpeed: rate => void (video.defaultPlaybackRate = video.playbackRate = rate),
      setVolume: loudness => void (video.volume = loudness),
      close() {
        listening.abort()
        detach()
      },
    }
  },

  getReady() {
    if (!document.createElement('video').canPlayType(playlist)) loadHls().catch(() => {})
  },
}

/** Gives a video element what it plays, and gives back how to take it away. Failures are the element's "error". */
function attach(video: HTMLVideoElement, address: string): () => void {
  let end: (() => void) | undefined
  /** Chromium plays lists by itself, but refuses some: of pieces of one file on another host, or of encrypted ones. */
  const streamInstead = (error: Event) => {
    if (end || video.error?.code !== MediaError.MEDIA_ERR_SRC_NOT_SUPPORTED) return
    error.stopImmediatePropagation()
    const plays = !video.paused
    // Beside what it has refused, an element takes no tap until the other player is there.
    video.removeAttribute('src')
    video.load()
    if (plays) video.play().catch(() => {})
    end = stream(video, address)
  }
  if (isPlaylist(address) && 'MediaSource' in window) video.addEventListener('error', streamInstead, true)
  if (isPlaylist(address) && !video.canPlayType(playlist)) end = stream(video, address)
  else video.src = address
  return () => {
    video.removeEventListener('error', streamInstead, true)
    end?.()
    video.removeAttribute('src')
    video.load() // or the browser keeps the film in memory, and goes on loading it
  }
}

const loadHls = () => import('hls.js/light')

/** For browsers that can't play a list of pieces by themselves. */
function stream(video: HTMLVideoElement, address: string): () => void {
  let hls: Hls | undefined
  let ended = false
  const fail = () => ended || video.dispatchEvent(new Event('error'))
  loadHls().then(({ default: Hls }) => {
    if (ended) return
    hls = new Hls()
    hls.on(Hls.Events.ERROR, (_, { fatal }) => fatal && fail())
    hls.loadSource(address)
    const plays = !video.paused
    hls.attachMedia(video)
    if (plays && video.paused) video.play().catch(() => {}) // taking the place of another source stops it
  }, fail)
  return () => {
    ended = true
    hls?.destroy()
  }
}
