import { browserPlayer } from './browser'
import type { VideoPlayer } from './client'

export * from './client'

/**
 * Plays every film of the app but those in messages. The browser's own player doesn't know the video service: it needs
 * addresses.
 */
export const player: VideoPlayer = browserPlayer
