import { searchesAt } from '@/store/searches'

/** What the person searched for, on all search pages. */
export const history = searchesAt('searchRrcord')
