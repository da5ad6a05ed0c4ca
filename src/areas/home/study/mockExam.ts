import { session } from '@/store/session'
import { siteOf } from '@/utils/settings'

/** The web page of the mock exam at a computer, for whoever is signed in at the moment. */
export const mockExamAddress = (): string => `${siteOf('mockExamUrl')}#/?token=${session.token ?? ''}`
