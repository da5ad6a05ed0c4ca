import type Hls from 'hls.js/light'

const playlist = 'application/vnd.apple.mpegurl'
const isPlaylist = (address: string) => /\.m3u8($|\?)/.test(address)

/** Gives a video element what it plays, and gives back how to take it away. Failures are the element's "error". */
export function attach(video: HTMLVideoElement, address: string): () => void {
  const streams = isPlaylist(address) && !video.canPlayType(playlist)
  const end = streams ? stream(video, address) : undefined
  if (!streams) video.src = address
  return () => {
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
    hls.attachMedia(video)
  }, fail)
  return () => {
    ended = true
    hls?.destroy()
  }
}
