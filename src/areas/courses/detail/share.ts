import type { Query } from '@/phone/pages'
import { getCurrentPageUrl } from '@/utils/getCurrentPageUrl'
import { settings } from '@/utils/settings'

/** A page of the service's web site that shows the same to who has no app. It gets what our page was opened with. */
export function webPage(path: string, query: Query): string {
  const { href } = new URL(settings.mobileSite, location.href)
  return `${href}#/${path}${getCurrentPageUrl({ ...query, appshare: '1' })}`
}
