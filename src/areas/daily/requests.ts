import { api, cm } from '@/request'
import type { DayStatus } from './types'

export const dayStatus = () => cm<DayStatus>(api.everyBasic)
