import type { Component } from 'vue'
import { GoodsRow } from '@/areas/shop'
import { device } from '@/phone/device'
import { navigateTo } from '@/phone/pages'
import type { Reply } from '@/request'
import CourseCard from '../card/CourseCard.vue'
import type { ClassEntry } from '../card/types'
import HeldClass from '../held/HeldClass.vue'
import HeldCourse from '../held/HeldCourse.vue'
import type { ListedRow, Rows } from '../lists/useCourseList'
import { openCourse } from '@/ui/courses/openCourse'
import type { HeldClassRow, HeldCourseRow, ListedGoods } from '../types'
import * as requests from './requests'

/** What is searched under one tab, and how a row of it is shown. */
interface SearchTab<Given extends ListedRow = ListedRow> {
  name: string
  find(keyword: string, page: number): Promise<Reply<Rows<Given>>>
  card: Component
  propsOf(row: Given): object
}

interface Search {
  placeholder: string
  tabs: SearchTab[]
  /** Further rows are loaded at the end of the page, and a toast says when there are no more. */
  isPaged: boolean
}

/** Hides what kind of rows a tab has: the page only hands them from `find` to `propsOf`. */
const tab = <Given extends ListedRow>(given: SearchTab<Given>) => given as SearchTab

const heldCourses = (amongBanks: boolean) => ({
  card: HeldCourse,
  propsOf: (row: HeldCourseRow) => ({ row, amongBanks }),
})

const goods = (open: (row: ListedGoods) => void, tells: 'all' | 'nothing' = 'all') => ({
  card: GoodsRow,
  propsOf: (row: ListedGoods) => ({ goods: row, tells, onClick: () => open(row) }),
})

/** Prices are shown only where people can pay in the app. */
const inCatalogue = goods(row => openCourse(row), device.platform === 'android' ? 'all' : 'nothing')

export const searches: Record<'own' | 'offered' | 'catalogue', Search> = {
  /** What the person has, searched from the study centre. */
  own: {
    placeholder: '搜索班级/课程/题库',
    tabs: [
      tab({
        name: '班级',
        find: requests.ownClasses,
        card: HeldClass,
        propsOf: (row: HeldClassRow) => ({ row }),
      }),
      tab({ name: '课程', find: requests.ownVideos, ...heldCourses(false) }),
      tab({ name: '题库', find: requests.ownBanks, ...heldCourses(true) }),
    ],
    isPaged: true,
  },
  /** What is for sale, searched from the course tab. */
  offered: {
    placeholder: '搜索学习包/课程/题库',
    tabs: [
      tab({
        name: '学习包',
        find: requests.classes,
        card: CourseCard,
        propsOf: (item: ClassEntry) => ({ item, list: 'featured' }),
      }),
      tab({
        name: '课程',
        find: requests.recommended('videos'),
        ...goods(({ id }) =>
          navigateTo('pages3/courseScheduleDetail/courseScheduleDetail', { course_id: id }),
        ),
      }),
      tab({
        name: '题库',
        find: requests.recommended('exams'),
        ...goods(({ id }) => navigateTo('pages3/virtualGoods/virtualGoods', { id })),
      }),
    ],
    isPaged: false,
  },
  /** The same, as the older pages search it. */
  catalogue: {
    placeholder: '搜索课程/考题/试卷',
    tabs: [
      tab({ name: '全部', find: requests.catalogue(0), ...inCatalogue }),
      tab({ name: '课程', find: requests.catalogue(2), ...inCatalogue }),
      tab({ name: '题库', find: requests.catalogue(1), ...inCatalogue }),
    ],
    isPaged: true,
  },
}
