import { api, cm } from '@/request'
import type { FreeCourse, FreeZone, Invitation, MaterialArticle, MaterialCategory } from './types'

/** A visit by a friend's link counts for the friend. */
export const freeZone = (invitation: Invitation) => cm<FreeZone>(api.free_index, invitation)
export const freeCourse = (id: string) => cm<FreeCourse>(api.free_more, { id })

export const materialCategories = () => cm<{ lists: MaterialCategory[] }>(api.free_site)
export const material = (page: number, type: number) =>
  cm<{ lists: MaterialArticle[]; total_page: number }>(api.indexMaterial, { page, type })
