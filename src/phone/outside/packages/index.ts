import type { Packages } from './client'
import { packagesStandIn } from './standIn'

export * from './client'

/** Installs new versions of the app. */
export const packages: Packages = packagesStandIn
