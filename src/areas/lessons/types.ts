import type { Definition } from '@/areas/video'

/** A chapter of a video course. */
export interface VideoChapter {
  id: number
  name: string
  /** Above 0 on the first chapter: the chapters stand in sections. */
  section_no?: number
  section_name?: string
  /** How many lessons it has. */
  node_num: number
  /** 1: `try_num` is the number of its trial lessons. Otherwise one of them can be tried. */
  node_type?: number
  /** The part that was studied, in percent. */
  view_rate?: number | string
  try_num?: number
  /** 0: locked for this person. */
  lock_status: number
  /** It was opened last. */
  chooes?: boolean
}

/** A video course, as its catalogue tells of it. */
export interface VideoCourse {
  id: number
  title: string
  cover_img: string
  virtual_sale_num: number
  sale_num: number
  /** How many lessons it has, and how long they are together. */
  node_num: number
  hours: number
  minutes: number
  buy_status: number
  /** What one lesson costs, where lessons are sold one by one. */
  single_price?: number | string
}

export interface CatalogueReply {
  info: VideoCourse
  lists: VideoChapter[]
}

export interface LessonItem {
  id: number
  name: string
  /** In seconds, like the next ones. */
  video_length: number
  /** The furthest place that the person has seen. Missing where they have seen nothing. */
  view_max?: number
  /** The part that may be seen without buying; 0 for none. */
  try_num: number
  /** In percent. */
  view_rate: number | string
  /** 0 locked, 1 open. */
  lock_status: number
  /** Questions of its quiz. */
  done_num: number
  exam_num: number
}

/** The chapter whose lessons are played, and its course. */
export interface ChapterInfo {
  id: number
  /** Of the course. */
  title: string
  chapter_name: string
  cover_img: string
  node_num: number
  /** The length of its lessons together. Only free courses tell it. */
  hours?: number
  minutes?: number
  /** 4: its lessons have a quiz. */
  type: number
  buy_status: number
  /** Of the whole course. */
  price: number | string
}

/** What lessons cost: one alone, or all those together that the person doesn't have yet. */
export interface SingleOffer {
  single_price: number | string
  remaining_price: number | string
  /** The price of each one when all of them are bought together. */
  every_price: number | string
  /** How many lessons the person has, and how many they don't have. */
  buy_num: number
  remaining_num: number
}

export interface ChapterReply {
  info: ChapterInfo
  /** Empty where lessons are not sold one by one. */
  single?: SingleOffer | '' | []
  lists: LessonItem[]
}

/** The film of a lesson. */
export interface LessonVideo {
  id: number
  /** At the video service. */
  video_id: string
  encrypt: 'HLSEncryption' | 'AliyunVoDEncryption' | (string & {})
  video_url: string
  cover_img: string
  name: string
  /** Where the person was the last time, in seconds. */
  view_length: number
  video_length: number
  /** 1: taller than wide. */
  screen_status: number
  /** Address of a document. */
  handout?: string
  /** What matters in the lesson, as markup. */
  content?: string
}

export interface VideoReply {
  info: LessonVideo
  /** The qualities of a film in pieces. */
  lists?: Definition[]
}

/** A film that shows a part of a paid course. */
interface TrialVideo extends LessonVideo {
  /** What is told about it, as markup. */
  content: string
  course_id: number
  /** The lesson it is from. */
  chapter_id: number
  /** In seconds; 0 for the whole film. */
  try_num?: number
  /** 1: its course is sold. */
  status: number
}

export interface TrialReply {
  info: TrialVideo
  list?: Definition[]
}

export interface PlayCredential {
  auth: string
  /** How many seconds it lasts, from the reply on. */
  expire_time: number
}

/** An order for one lesson, or for all that the person doesn't have yet. */
export interface LessonOrder {
  /** Of the course. */
  id: number
  /** The lesson; left out when all are ordered. */
  chapter_id?: number
  /** What the person was told that it costs. */
  price: number | string
  /** 1: through the payment channel, 2: with coins. */
  pay_type: 1 | 2
  /** The advertisement that has led them to the course. */
  advert: string
}
