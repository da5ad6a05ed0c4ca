import type { AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {}
