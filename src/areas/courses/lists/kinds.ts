import { navigateTo } from '@/phone/pages'
import { api, cm, orAsGuest, type Endpoint, type Reply } from '@/request'
import { openCourse } from '@/ui/courses/openCourse'
import type { ListedGoods } from '../types'
import { asRows, type Rows } from './useCourseList'

/** A list of goods of one kind: where it comes from, what a card says, and where it leads. */
interface ListKind {
  title?: string
  load(page: number): Promise<Reply<Rows<ListedGoods>>>
  tells?(goods: ListedGoods): 'all' | 'price' | 'points' | 'free'
  open(goods: ListedGoods): void
}

interface ListReply {
  lists?: ListedGoods[]
  list?: ListedGoods[]
}

/** Everybody may look at goods: when the session is over, a list comes for guests. */
const ask = (endpoint: Endpoint, fields: object) =>
  asRows(
    orAsGuest(() => cm<ListReply>(endpoint, { ...fields }, { GoLogin202: true })),
    ({ lists, list }) => lists ?? list,
  )

const courses = (type: number, title?: string): ListKind => ({
  title,
  load: page => ask(api.courseIndex, { type, page }),
  open: goods => openCourse(goods, { payType: type }),
})

const numbered: Record<number, ListKind> = {
  1: courses(1, '精选试题'),
  2: courses(2, '优质视频'),
  3: {
    title: '免费专区',
    load: async page => {
      const reply = await ask(api.freeFree_courses, { page, limit: 10 })
      // There is only one page, whatever the service says.
      return reply && 'rows' in reply ? { rows: reply.rows } : reply
    },
    tells: () => 'free',
    open: ({ id }) => navigateTo('pages2/free_video_list/free_video_list', { id }),
  },
  5: {
    title: '技能提升',
    load: page => ask(api.integralIndex, { page }),
    tells: () => 'points',
    open: ({ id }) => navigateTo('pages2/ptGoodsDetail/ptGoodsDetail', { id }),
  },
  6: {
    title: '精选资料',
    load: () => ask(api.productList, { from: 0 }),
    open: ({ id, virtual, type }) =>
      virtual === 0
        ? navigateTo('pages1/index/goodsDetail/productDetail', { id, type: 2, goodsType: type })
        : navigateTo('pages1/index/goodsDetail/goodsDetail', { id, type: 1, payType: 6 }),
  },
}

/** The kind that a link asks for by its number. Others are lists of courses without a name. */
export const kindOf = (type: string | undefined): ListKind =>
  (type && numbered[Number(type)]) || courses(Number(type) || 1)

export const classPackages: ListKind = {
  load: page => ask(api.classesMore_classes, { page }),
  tells: ({ svip }) => (svip === 0 ? 'all' : 'price'),
  open: ({ id }) => navigateTo('pages2/classDetail/classDetail', { id }),
}
