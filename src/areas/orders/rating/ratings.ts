import { api, cm, failed, post, quietly, type Reply } from '@/request'
import { isThere, type Look } from '@/store/sendOnce'
import { studied } from '../requests'
import type { CourseRatingReply, OrderRatingReply, RatedLine } from '../types'

/** A rating as it is sent. `labels` and `images` are separated by commas. */
interface Rating {
  id: number
  content: string
  labels: string
  images: string
}

/** What can be rated: an order with its lines, or a course, which counts as one line. */
interface Rated {
  load(id?: number): Promise<Reply<OrderRatingReply>>
  send(rating: Rating): Promise<Reply<unknown>>
  look(id: number | undefined, line: RatedLine): Look
  /** The button 提交 is there while the page still loads; a tap then says what is missing. */
  startsOpen?: true
}

const isRated = (line?: { evaluation_status: number }) => line?.evaluation_status === 1

export const ratings = {
  order: {
    load: id => cm(api.centerOrderEvaluation, { id }),
    send: rating => post(api.centerEvaluationAction, rating),
    look: (id, line) =>
      isThere(
        () => cm<OrderRatingReply>(api.centerOrderEvaluation, { id }, quietly),
        ({ lists }) => isRated(lists?.find(one => one.id === line.id)),
      ),
  },
  course: {
    async load(id) {
      const reply = await cm<CourseRatingReply>(api.centerEvaluation, { id })
      if (failed(reply)) return reply
      const { id: rated, course_img: object_img, course_title: object_title } = reply.info
      return { labels: reply.labels, lists: [{ id: rated, object_img, object_title, evaluation_status: 0 }] }
    },
    send: rating => post(api.centerEvaluationSubmit, rating),
    look: (id, { object_title: keyword }) =>
      isThere(
        () => studied(1, { page: 1, keyword }),
        ({ lists }) => isRated(lists?.filter(row => 'course_id' in row).find(row => row.id === id)),
      ),
    startsOpen: true,
  },
} satisfies Record<string, Rated>
