import type { AreaPages } from '@/ui/areaPages'

const areas = import.meta.glob<AreaPages>('../areas/*/pages.ts', { eager: true, import: 'pages' })

/** The pages that the areas have built; each area lists its own in `pages.ts`. */
export const areaPages: AreaPages = Object.assign({}, ...Object.values(areas))
