import { api, cm } from '@/request'
import type { HelpAnswer, HelpCategory, HelpProblem } from './types'

const options = { showToast: 1500 }

export const categories = () => cm<{ lists: HelpCategory[] }>(api.problemIndex, {}, options)

/** The common questions of a category, or those that match a keyword. */
export const problems = (wanted: { category_id: HelpCategory['_id'] } | { keyword: string }) =>
  cm<{ lists: HelpProblem[] }>(api.problemSearch, { ...wanted, limit: 100 }, options)

export const problem = (id: string) => cm<{ info: HelpAnswer }>(api.problemInfo, { id }, options)
