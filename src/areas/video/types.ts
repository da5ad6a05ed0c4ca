import type { FilmSource, StsCredential } from '@/phone/outside/player'

export type { FilmSource }

/** One of the qualities in which a film can be had: its code, or its name. */
export interface Quality {
  name: string
  address: string
}

/** The same as the service names it. */
export interface Definition {
  Definition: string
  PlayURL: string
}

export interface Film {
  /** An address or a credential, or an address for each quality. */
  source: FilmSource | readonly Quality[]
  /** The quality that is asked for first, by code or name; the first one when there is no such. */
  quality?: string
  cover?: string
  /** Where it was left, in seconds: it goes on there, unless that was its end. */
  start?: number
  /** Only so many seconds may be seen; 0 for all. */
  trial?: number
  /** Nothing of it may be seen. */
  locked?: boolean
  /** The lesson that it belongs to: people's comments on it fly over the film, if the player has them. */
  lesson?: string | number
  /** Taller than wide: it fills the screen without turning the phone. */
  upright?: boolean
  /** It is the film that is there already, from another source: it stays where it is, and plays on if it did. */
  goesOn?: boolean
}

/** What somebody wrote at a moment of a film. */
export interface BulletComment {
  /** In ms. */
  stime: number
  text: string
}

/** A comment on its way to the others. */
export interface NewComment {
  /** In ms. */
  stime: number
  content: string
}

/** Gives what people wrote at a part of a lesson's film, given in ms; nothing when it can't be had now. */
export type AskComments = (
  lesson: string | number,
  from: number,
  to: number,
) => Promise<readonly BulletComment[] | undefined>

/** What a film tells, by its name, with what comes along. */
export interface FilmNews {
  /** A source of it is opened. */
  loading: []
  /** Its length is known. */
  ready: []
  /** It stands still until more of it has come. */
  waiting: []
  play: []
  pause: []
  /** Every half second while it plays, with its fraction. */
  position: [seconds: number]
  /** The person has gone to another place of it. */
  jumped: [seconds: number]
  ended: []
  /** The part that may be seen is over: the film stands still at its start. */
  trialEnded: []
  /** Somebody wanted to start a locked film. */
  locked: []
  /** The quality in which it has come, a second after it was opened; for films that have several. */
  qualityKnown: [name: string]
  /** The person has picked another quality. */
  quality: [name: string]
  failed: []
}

/** What a player tells the page that shows it, whether it is one of ours or a web page of its own. */
export interface PlayerNews extends FilmNews {
  next: []
  /** Somebody has written a comment: the page hands it in, and calls `commentLost` when it did not arrive. */
  comment: [comment: NewComment]
}

/** A lesson's film and its credential, as their page has them. */
export interface PlayerData {
  aliyunObjKey: StsCredential
  palyVideo_info: {
    id: string | number
    name: string
    video_id: string
    cover_img: string
    /** Where the person was the last time, in seconds. */
    view_length: number
    screen_status: number
  }
  /** Its course. */
  video_info: { id: string | number; title: string; chapter_name: string }
  /** The lesson. */
  chapter_id: string | number
}
