import { browserPlayer } from './browser'
import type { VideoPlayer } from './client'

export * from './client'

/** Plays every film of the app. The browser's own player doesn't know the video service: it needs addresses. */
export const player: VideoPlayer = browserPlayer
