export type { LiveItem, LivePlayData } from './types'
