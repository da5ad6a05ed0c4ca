import { currentPage, type Query, type Route } from '@/phone/pages'
import { storage } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The page that a login was started from. */
    now_page: { route: Route; query: Query }
  }
}

/** Remembers the page on top as the one to return to after a login. */
export function setPage(): void {
  const page = currentPage()
  if (page) storage.set('now_page', { route: page.route, query: page.query })
}
