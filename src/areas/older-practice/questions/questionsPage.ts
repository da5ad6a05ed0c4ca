import type { Route } from '@/phone/pages'
import { rowPage } from '@/ui/areaPages'
import type { OlderKind } from './kind'

/** Pages of the older generation that show questions one by one, each as its row says. */
export const questionsPage = (table: () => Promise<Partial<Record<Route, OlderKind>>>) =>
  rowPage(() => import('./QuestionsPage.vue'), 'kind', table)
