import type { FriendNotesReply } from '@/areas/question'
import type { Prepared } from '@/areas/shop'
import type { NewComment } from '@/areas/video'
import { api, cm, failed, post, quietly, type Reply, type RequestOptions } from '@/request'
import type {
  CatalogueReply,
  ChapterReply,
  LessonOrder,
  PlayCredential,
  TrialReply,
  VideoReply,
} from './types'

export const catalogue = (id: number) => cm<CatalogueReply>(api.courseChapter_video_v2, { id })
/** Whoever has the course has its lessons: their rows may say only which ones are open to everybody. */
export async function lessons(course_id: number, chapter_id: number): Promise<Reply<ChapterReply>> {
  const reply = await cm<ChapterReply>(api.courseChapter_video_child_v2, { course_id, chapter_id })
  if (failed(reply) || !reply?.info?.buy_status || !reply.lists) return reply
  return { ...reply, lists: reply.lists.map(lesson => ({ ...lesson, lock_status: 1 })) }
}

/** A reply without what plays a film counts as none. The service says `null` or `[]` then, for all of it or a part. */
async function playable<Answer>(
  asking: Promise<Reply<Answer>>,
  has: (answer: Partial<Answer>) => unknown,
): Promise<Reply<Answer>> {
  const reply = await asking
  return failed(reply) || has(reply ?? {}) ? reply : undefined
}
const hasFilm = ({ info }: Partial<VideoReply>) => info?.id

/** A lesson is a "chapter" to most of the service. */
export const video = (lesson: number, options?: RequestOptions) =>
  playable(cm<VideoReply>(api.courseVideo_info_v2, { chapter_id: lesson }, options), hasFilm)
export const credential = (video_id: string, options?: RequestOptions) =>
  playable(cm<PlayCredential>(api.courseVideoUrl, { video_id }, options), ({ auth }) => auth)

/** The same for courses that cost nothing. */
export const freeCatalogue = (id: number) => cm<CatalogueReply>(api.freeChapter_video, { id })
/** All of it is open, whatever its rows say: they come from where lessons are for sale. */
export async function freeLessons(course_id: number, chapter_id: number): Promise<Reply<ChapterReply>> {
  const reply = await cm<ChapterReply>(api.freeChapter_video_children, { course_id, chapter_id })
  if (failed(reply) || !reply?.lists) return reply // nothing comes as `[]`
  const lists = reply.lists.map(lesson => ({ ...lesson, lock_status: 1, try_num: 0 }))
  return { info: { ...reply.info, buy_status: 1 }, lists }
}
export const freeVideo = (lesson: number) =>
  playable(cm<VideoReply>(api.freeInfo, { chapter_id: lesson }), hasFilm)

/** A film that is to make people want its course. */
export const trialVideo = (cf_id: number) => cm<TrialReply>(api.floatCourseInfo, { cf_id })
/** Somebody has gone on from that film to its course. */
export const countTrialView = (id: number) => cm(api.advertisementAdvert_view, { type: 7, id }, quietly)

interface Progress {
  id: number
  /** The quality, of films in pieces. */
  definition?: string
  seconds?: number
}
/** Gives the part that is studied by now, in percent. Nobody is told when it does not arrive. */
export const reportStudy = (progress: Progress) =>
  post<{ rate: number }>(api.courseVideoStudy, progress, quietly)
export const reportEnd = (progress: Progress) => post(api.courseVideoComp, progress, quietly)

export const orderLesson = (order: LessonOrder) => post<Prepared>(api.courseSingle_action, order)
export const orderRemaining = (order: LessonOrder) => post<Prepared>(api.courseRemaining_action, order)

export const notes = (lesson: number, video_id: number, page: number, options?: RequestOptions) =>
  cm<FriendNotesReply>(api.talkHeart, { chapter_id: lesson, video_id, page }, options)
export const addNote = (lesson: number, content: string) =>
  post(api.talkHeartAction, { chapter_id: lesson, content })

export const ownCourses = () => cm<{ courses?: number[] }>(api.memberGet_user_courses)
/** Whether the study plan offers downloads: 1 when it does. */
export const downloadSwitch = () =>
  cm<{ down_status: number }>(api.indexGet_conf, { down_status: 1 }, quietly)
export const sendComment = (course_id: number, lesson: number, comment: NewComment) =>
  post(api.bulletChatSend, { course_id, chapter_id: lesson, ...comment })
