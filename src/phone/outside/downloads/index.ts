import type { Downloads } from './client'
import { downloadsStandIn } from './standIn'

export * from './client'

/** Keeps lessons on the phone. */
export const downloads: Downloads = downloadsStandIn
