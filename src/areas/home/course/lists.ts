import { computed, ref } from 'vue'
import { keyOf } from '@/areas/courses'
import type { Goods } from '@/areas/shop'
import { byId, usePagedList, type PagedList } from '@/ui/usePagedList'
import { classPackages, entries, hotGoods, recommendedGoods } from './requests'
import { shelves } from './shelves'

const asItIs = <T>(page: T) => page

/** What the course tab shows: four segments, each with a list of its own. */
export function useCourseLists() {
  const featured = usePagedList(page => entries('featured', page), asItIs, keyOf)
  const own = usePagedList(page => entries('own', page), asItIs, keyOf)
  const packages = usePagedList(classPackages, ({ lists, more }) => ({ rows: lists, more }), byId)

  const hot = usePagedList(hotGoods, ({ data }) => ({ rows: data.list ?? [], more: 0 }))
  const recommended = usePagedList(recommendedGoods, ({ data }) => ({ rows: [data], more: 0 }))
  const shelf = ref(0)
  const source = computed(() => (shelf.value ? recommended : hot))
  /** The goods of the chosen shelf; all shelves are loaded together. */
  const goods: PagedList<Goods> = {
    rows: computed(() => {
      const { holds } = shelves[shelf.value]!
      return holds ? (recommended.rows.value[0]?.[holds] ?? []) : hot.rows.value
    }),
    state: computed(() => source.value.state.value),
    refusal: computed(() => source.value.refusal.value),
    more: () => source.value.more(),
    refresh: async () => void (await Promise.all([hot.refresh(), recommended.refresh()])),
    renew: () => goods.refresh(),
    restart: async () => void (await Promise.all([hot.restart(), recommended.restart()])),
  }

  const segments = [
    { name: '精选课程', list: featured, hasPages: true },
    { name: '推荐商品', list: goods, hasPages: false },
    { name: '精品班次', list: packages, hasPages: true },
    { name: '我的课程', list: own, hasPages: true },
  ]
  return { featured, own, packages, goods, shelf, segments }
}
