import { currentPage, navigateTo, pageCount, type Query, type Route } from '@/phone/pages'
import { storage } from '@/phone/storage'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The page that a login was started from, and who had signed in last by then. */
    now_page: { route: Route; query: Query; userId?: string }
  }
}

/** Remembers the page on top as the one to return to after a login. One that stands alone is no way from home. */
export function setPage(): void {
  const page = currentPage()
  const userId = storage.get('lastUserId')
  if (page && pageCount() > 1) storage.set('now_page', { route: page.route, query: page.query, userId })
  else storage.remove('now_page')
}

/** Opens the page that was left for the login. Somebody else has no business there. */
export function returnToPage(): void {
  const left = storage.get('now_page')
  storage.remove('now_page')
  if (left && (!left.userId || left.userId === storage.get('lastUserId'))) navigateTo(left.route, left.query)
}
