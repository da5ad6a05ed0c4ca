import { userRecord } from '@/store/userRecord'
import { idOf } from '@/utils/idOf'
import type { BookWord } from './books'

/**
 * The choices of each filter of a question card, the first one chosen at first, and the number in its pictures' names.
 */
const filters = {
  错题: { children: ['全部', '错题', '对题'], picture: 1 },
  掌握: { children: ['全部', '已掌握', '未掌握'], picture: 2 },
  收藏: { children: ['全部', '已收藏', '未收藏'], picture: 3 },
  模式: { children: ['练习', '考试', '背题'], picture: 4 },
  消错: { children: ['手动', '自动'], picture: 5 },
}

export type FilterName = keyof typeof filters

export interface FilterGroup {
  name: FilterName
  isShow: boolean
  icon: string
  greyIcon: string
  /** One of them is selected; 1 counts as true. */
  children: { name: string; isSelect: boolean | 0 | 1 }[]
}

interface NavCacheEntry {
  id: string
  navList: FilterGroup[]
}

/** Which record keeps the filters of a kind of card, and which filters the card offers, in order. */
export interface CardFilters {
  cache: 'navCache' | `${BookWord}NavCache`
  groups: readonly FilterName[]
}

/** What the service is asked for: 0 all, 1 those with the mark, 2 those without. */
export interface Filters {
  grasp?: number
  collect?: number
}

const filtersBy = (choiceOf: (name: FilterName) => number | undefined): Filters => ({
  grasp: choiceOf('掌握'),
  collect: choiceOf('收藏'),
})

/** Asks for all questions of a card. */
export const unfiltered = ({ groups }: CardFilters): Filters =>
  filtersBy(name => (groups.includes(name) ? 0 : undefined))

function newGroup(name: FilterName): FilterGroup {
  const { children, picture } = filters[name]
  const icon = `/static/newIndex/questionCard/ico${picture}`
  return {
    name,
    isShow: true,
    icon: `${icon}.png`,
    greyIcon: `${icon}1.png`,
    children: children.map((child, index) => ({ name: child, isSelect: index === 0 })),
  }
}

/** The filters of one chapter, as the person last left them on its card. */
export function chapterFilters(
  { cache, groups }: CardFilters,
  userId: number | undefined,
  chapterId: number,
) {
  const record = userRecord<NavCacheEntry[]>(cache, userId, () => [])
  const entryOf = (list: readonly NavCacheEntry[]) => list.find(({ id }) => idOf(id) === chapterId)
  const stored = () => entryOf(record.value)?.navList

  /** The selected choice of a filter, from 0. */
  function selected(name: FilterName): number | undefined {
    const group = groups.includes(name) && stored()?.find(one => one.name === name && one.isShow !== false)
    const index = group ? group.children.findIndex(({ isSelect }) => isSelect) : -1
    return index < 0 ? undefined : index
  }

  return {
    selected,

    get fields(): Filters {
      return filtersBy(selected)
    },

    /** The card opens: from now on the chapter has filters. */
    open(): readonly FilterGroup[] {
      if (!stored())
        record.change(list => list.push({ id: String(chapterId), navList: groups.map(newGroup) }))
      return stored()!
    },

    /** Selects one choice of a filter; a chapter without filters stays without. */
    select(name: FilterName, choice: number): void {
      if (!stored()) return
      record.change(list => {
        const entry = entryOf(list)!
        entry.navList = entry.navList.map(group => (group.name === name ? withChoice(group, choice) : group))
      })
    },
  }
}

const withChoice = (group: FilterGroup, choice: number): FilterGroup => ({
  ...group,
  children: group.children.map((child, index) => ({ ...child, isSelect: index === choice })),
})
