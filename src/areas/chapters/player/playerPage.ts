import type { Route } from '@/phone/pages'
import { rowPage } from '@/ui/areaPages'
import type { OlderPlayer } from './player'

/** Pages of the older generation that show questions one by one, each as its row says. */
export const playerPage = (table: () => Promise<Partial<Record<Route, OlderPlayer>>>) =>
  rowPage(() => import('./PlayerPage.vue'), 'player', table)
