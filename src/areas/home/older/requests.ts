import { api, cm } from '@/request'
import type { OlderHomeInfo } from './types'

export const olderHome = () => cm<OlderHomeInfo>(api.index)
