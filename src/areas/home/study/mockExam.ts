import { session } from '@/store/session'
import { settings } from '@/utils/settings'

/** The web page of the mock exam at a computer, for whoever is signed in at the moment. */
export function mockExamAddress(): string {
  const { href } = new URL(settings.mockExamUrl, location.href)
  return `${href}#/?token=${session.token ?? ''}`
}
