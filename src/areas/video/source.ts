import type Hls from 'hls.js/light'

const playlist = 'application/vnd.apple.mpegurl'
const isPlaylist = (address: string) => /\.m3u8($|\?)/.test(address)

/** Gives a video element what it plays, and gives back how to take it away. Failures are the element's "error". */
export function attach(video: HTMLVideoElement, address: string): () => void {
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

/** Loads what plays films in pieces ahead, while the film's address is still being asked for. */
export function getStreamsReady(): void {
  if (!document.createElement('video').canPlayType(playlist)) loadHls().catch(() => {})
}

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
