import type { VidAuth } from '../downloads/client'

/** What the video service plays a film with, for an hour or so. */
export interface StsCredential {
  AccessKeyId: string
  AccessKeySecret: string
  SecurityToken: string
  region: string
}

/** An address, also one that the downloader has given for a film on the phone, or a credential of the video service. */
export type FilmSource = string | VidAuth | (StsCredential & { vid: string })

export interface FilmToShow {
  source: FilmSource
  /** For a credential: the quality to begin in, by code or name, if the film can be had in it. */
  quality?: string
}

/** What a player tells of its film, by its name, with what comes along. */
export interface FilmEvents {
  /** From now on it can jump. With a credential, only the player knows the qualities: `quality` or the first one is on. */
  ready: [seconds: number, qualities?: readonly string[]]
  /** Its length has become another one, as that of a stream does. */
  length: [seconds: number]
  /** Where it is, in seconds, as often as the player likes. */
  time: [seconds: number]
  /** It was started, by the app or by a button of the phone: told at once, however long its picture takes. */
  play: []
  /** The picture moves. */
  playing: []
  /** It has to load more before it goes on. */
  waiting: []
  pause: []
  ended: []
  /** It can't go on: the app opens it anew, if need be with another credential. */
  error: []
}

export type HearFilm = <Name extends keyof FilmEvents>(name: Name, ...given: FilmEvents[Name]) => void

export interface ShownFilm {
  /** Called within the person's tap, where there was one. */
  play(): void
  pause(): void
  /** Settles when the film is there, or as near as it gets: the times that it tells before are of the place it has left. */
  seek(seconds: number): Promise<unknown>
  setSpeed(rate: number): void
  /** From 0 to 1. */
  setVolume(loudness: number): void
  /** Takes it away. Whatever it still tells then is heard by nobody. */
  close(): void
}

/** What the app expects of a player: a picture without any controls, which are the app's own. */
export interface VideoPlayer {
  /**
   * Shows a film all over `box`, standing at its start, and tells of it once it has answered. The box has one film at a
   * time, and may change its size.
   */
  open(film: FilmToShow, box: HTMLElement, hear: HearFilm): ShownFilm
  /** A film is about to come: what plays it can be loaded ahead. */
  getReady(): void
}
