/**
 * One player for every film of the app. What a player offers (speeds, a button for the next lesson, gestures, comments) is its
 * row in `players.ts`; what its page does with the news is the page's own:
 *
 *     <FilmPlayer
 *       ref="player"
 *       v-model:commented="commentsFly"
 *       kind="lesson"
 *       :film="{ source: [{ name: 'FD', address }, …], quality: 'FD', cover, start: 125, trial: 60, lesson: id }"
 *       :ask-comments="commentsBetween"
 *       @position="place.at"
 *       @jumped="place.jumped"
 *       @ended="place.ended"
 *       @trial-ended="offerPurchase"
 *       @comment="handIn"
 *       @next="openNext"
 *     />
 *
 * A new `film` ends the former one and stays in full screen. The page reaches the player by its `ref`: play, pause,
 * seek, leaveFullScreen. A page that is covered or left plays nothing, without being told. `filmPlace` is where the
 * person is in a film, and the service hears of it by `place.tell()` when they leave.
 */
export { authFor } from './authFor'
export { chosenQuality, pickQuality } from './chosenQuality'
export { default as DarkPage } from './DarkPage.vue'
export { default as FilmBox } from './FilmBox.vue'
export { filmPlace, type PlaceService } from './filmPlace'
export { default as FilmPlayer } from './FilmPlayer.vue'
export { default as PlayerVideo } from './PlayerVideo.vue'
export type { PlayerKind } from './players'
export { qualitiesOf, qualityCode, qualityName } from './qualities'
export { commentsBetween } from './requests'
export type * from './types'
export { useFrameMessages, type PlayerCall, type PlayerMessage } from './webPage/messages'
export { webPlayerAddress, type HybridPlayerQuery } from './webPage/query'
