import { siteAddress } from '@/areas/mock-exam'
import { session } from '@/store/session'

/** The web page of the mock exam at a computer, for whoever is signed in at the moment. */
export const mockExamAddress = (): string => `${siteAddress()}#/?token=${session.token ?? ''}`
