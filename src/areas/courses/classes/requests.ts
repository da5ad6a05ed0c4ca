import { api, cm, orAsGuest } from '@/request'
import type { HeldCourseRow } from '../types'

export interface OwnClass {
  info: { name: string; video_course_num: number; exam_course_num: number; svip?: number }
  video_courses?: HeldCourseRow[]
  exam_courses?: HeldCourseRow[]
}

export interface ClassFile {
  filename: string
  url: string
  /** What kind of file it is, such as "pdf". */
  imagetype: string
}

export const filesOnPage = 20

export const ownClass = (class_id: string) => cm<OwnClass>(api.studyMember_class_courses, { class_id })

export const classFiles = (class_id: string, page: number) =>
  cm<{ list?: ClassFile[] }>(api.studyClass_files, { class_id, page, limit: filesOnPage })

/** A class as the older pages sell it. */
interface ClassGoods {
  id: number
  name: string
  banner?: string[]
  label?: string[]
  price: string
  original_price: string
  feature?: string
  /** 1: nobody is told how many have bought it. */
  svip?: number
  sale_num: number
  virtual_sale_num: number
  /** 1: `su_desc` is what the seller promises, otherwise how the class is used. */
  su_type: number
  su_desc: string
  content: string
  buy_status: number
  /** 3 and 4: it can be tried while `try_status` is not 0. */
  type?: number
  try_status?: number
}

export interface ClassGoodsReply {
  info: ClassGoods
  bind_courses?: {
    id: number
    cover_img: string
    course_title: string
    subtitle?: string
    label?: string[]
  }[]
}

export const classGoods = (id: string | undefined) =>
  orAsGuest(() => cm<ClassGoodsReply>(api.classesInfo, { id }, { GoLogin202: true }))
