import type { Film } from './types'

export interface Speed {
  rate: number
  label: string
}

/** What makes the players of the app differ. */
export interface Player {
  speeds: readonly Speed[]
  /** The ones for films that come as one file, where they are others. */
  speedsOfFiles?: readonly Speed[]
  /** A button for the next lesson. */
  next?: boolean
  /** Two taps on the picture start and stop it, a finger moving sideways jumps. */
  gestures?: boolean
  /** How loud it is can be set on the picture. */
  volume?: boolean
  /** Comments fly over the film, and can be written. */
  comments?: boolean
  /** How long the controls stay after a touch, in ms. */
  controlsStay: number
  /** A live class: it can't be stopped, and has no place to jump to. */
  live?: boolean
  /** A film taller than wide grows on its page, which shows more beneath it, and doesn't fill the screen. */
  growsUpright?: boolean
  /** On a phone that lies on its side it keeps off the phone's own bar, and has no strip above it. */
  keepsOffBar?: boolean
  /** What it does at the end of a film; by itself it keeps the last picture. */
  atEnd?: 'rewind' | 'leaveFullScreen'
}

const times = (...rates: number[]) => rates.map(rate => ({ rate, label: `x ${rate.toFixed(1)}` }))
const plain = (...rates: number[]) => rates.map(rate => ({ rate, label: rate === 1 ? '原速' : String(rate) }))

const webSpeeds = plain(0.5, 0.75, 1, 1.25, 1.5, 2, 3, 4)
const fewerSpeeds = plain(0.5, 0.75, 1, 1.25, 1.5, 2)
const web = { controlsStay: 5000, gestures: true, volume: true }

export const players = {
  /** Lessons, in each of the three ways that the settings offer. */
  native: {
    speeds: times(4, 3, 2, 1.5, 1.2, 1, 0.7, 0.5),
    next: true,
    gestures: true,
    controlsStay: 5000,
    atEnd: 'rewind',
  },
  nativeIos18: {
    speeds: times(2, 1.5, 1.2, 1, 0.7, 0.5),
    next: true,
    gestures: true,
    controlsStay: 5000,
    keepsOffBar: true,
    atEnd: 'rewind',
  },
  webPage: { ...web, speeds: webSpeeds, speedsOfFiles: fewerSpeeds, next: true, comments: true },
  lesson: { ...web, speeds: webSpeeds, next: true, comments: true },
  /** A lesson that is on the phone: no other one comes after it. */
  onPhone: {
    speeds: times(4, 3, 2, 1.5, 1.2, 1, 0.7, 0.5),
    gestures: true,
    controlsStay: 5000,
    atEnd: 'rewind',
  },

  /** One that asks for its own credentials. */
  credential: { speeds: times(2, 1.5, 1.2, 1, 0.7, 0.5), gestures: true, controlsStay: 10_000 },

  replay: {
    speeds: times(2, 1.5, 1.2, 1, 0.7, 0.5),
    gestures: true,
    controlsStay: 5000,
    atEnd: 'leaveFullScreen',
  },
  freeVideo: { ...web, speeds: fewerSpeeds, next: true },
  floatingDetail: { ...web, speeds: fewerSpeeds },
  /** On a page of its own. */
  alone: { ...web, speeds: fewerSpeeds },
  /** Over a question. */
  overlay: { speeds: fewerSpeeds, controlsStay: 3000 },
  live: { speeds: [], controlsStay: 2000, live: true, growsUpright: true },
} satisfies Record<string, Player>

export type PlayerKind = keyof typeof players

export const speedsFor = ({ speeds, speedsOfFiles = speeds }: Player, film: Film | undefined) =>
  typeof film?.source === 'string' ? speedsOfFiles : speeds
