import { navigateTo, type QueryInput, type Route } from '@/phone/pages'
import { debounce } from '@/utils/debounce'

/** Opens a page for a tap; a second tap within half a second opens no second one. */
export async function openOnTap(route: Route, query?: QueryInput): Promise<void> {
  if (await debounce(500)) navigateTo(route, query)
}
