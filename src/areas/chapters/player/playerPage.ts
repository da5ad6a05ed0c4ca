import { page } from '@/ui/areaPages'
import type { OlderPlayer } from './player'

/** A page of the older generation that shows questions one by one, as its row says. */
export const playerPage = (player: OlderPlayer) => page(() => import('./PlayerPage.vue'), { player })
