import { api, cm } from '@/request'
import type { DayStatus } from './types'

/** Of some subjects the service doesn't know it. */
export const dayStatus = () => cm<DayStatus | null>(api.everyBasic)
