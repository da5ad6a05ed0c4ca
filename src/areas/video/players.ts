import type { Film } from './types'

interface Speed {
  rate: number
  label: string
}

/** What makes the players of the app differ. */
export interface Player {
  speeds: readonly Speed[]
  /** The speeds for films that come as one file, if they differ. */
  speedsOfFiles?: readonly Speed[]
  /** A button for the next lesson. */
  next?: boolean
  /** Two taps on the picture start and stop it, a finger moving sideways jumps. */
  gestures?: boolean
  /** How loud it is can be set on the picture. */
  volume?: boolean
  /** Comments fly over the film, and can be written. */
  comments?: boolean
  /** How long the controls stay after a touch. */
  controlsStayMs: number
  /**
   * A live class: it can't be stopped, and has no place to jump to. One taller than wide grows on its page, which shows
   * more beneath it, and doesn't fill the screen.
   */
  live?: boolean
  /** In full screen on a turned phone, it leaves the phone's own bar free. */
  keepsOffBar?: boolean
  /** What it does at the end of a film. Without this, the last picture stays. */
  atEnd?: 'rewind' | 'leaveFullScreen'
}

const times = (...rates: number[]) => rates.map(rate => ({ rate, label: `x ${rate.toFixed(1)}` }))
const plain = (...rates: number[]) => rates.map(rate => ({ rate, label: rate === 1 ? '原速' : String(rate) }))

/** Most players are like one of these two. */
const app: Player = { speeds: times(2, 1.5, 1.2, 1, 0.7, 0.5), gestures: true, controlsStayMs: 5000 }
const web: Player = {
  speeds: plain(0.5, 0.75, 1, 1.25, 1.5, 2),
  gestures: true,
  volume: true,
  controlsStayMs: 5000,
}
const appWithMore: Player = { ...app, speeds: times(4, 3, 2, 1.5, 1.2, 1, 0.7, 0.5) }
const webWithMore: Player = { ...web, speeds: plain(0.5, 0.75, 1, 1.25, 1.5, 2, 3, 4) }

export const players = {
  /** Lessons, in each of the three ways that the settings offer. */
  native: { ...appWithMore, next: true, atEnd: 'rewind' },
  nativeIos18: { ...app, next: true, keepsOffBar: true, atEnd: 'rewind' },
  webPage: { ...webWithMore, speedsOfFiles: web.speeds, next: true, comments: true },
  lesson: { ...webWithMore, next: true, comments: true },
  /** A lesson that is on the phone: no other one comes after it. */
  onPhone: { ...appWithMore, atEnd: 'rewind' },

  /** One that asks for its own credentials. */
  credential: { ...app, controlsStayMs: 10_000 },

  /** Recordings of live classes. */
  replay: { ...app, atEnd: 'leaveFullScreen' },
  freeVideo: { ...web, next: true },
  /** A film without others after it. */
  alone: web,
  /** Over a question. */
  overlay: { speeds: web.speeds, controlsStayMs: 3000 },
  live: { speeds: [], controlsStayMs: 2000, live: true },
} satisfies Record<string, Player>

export type PlayerKind = keyof typeof players

export const speedsFor = ({ speeds, speedsOfFiles = speeds }: Player, film: Film | undefined) =>
  Array.isArray(film?.source) ? speeds : speedsOfFiles
