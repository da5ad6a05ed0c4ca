import type { StudiedCourse, StudiedPoint, StudyReply } from '@/areas/orders/types'
import { get, paged, type Call } from '../../core'
import { ownCourses, type CatalogueCourse } from '../courses/catalogue'
import { searched } from '../courses/searched'
import { studiedCourse } from '../courses/studied'
import { articlesOn } from '../home/olderHome'
import { hasRated, studyOf } from './ratings'

function studied(call: Call, course: CatalogueCourse): StudiedCourse {
  const { id, title, type = 1, ...figures } = studiedCourse(call, course)
  return {
    ...figures,
    id: studyOf(id),
    course_id: id,
    course_title: title,
    course_type: type,
    effective_day: figures.buy_status === 1 ? '剩余150天' : '已过期',
    evaluation_status: hasRated(call, id) ? 1 : 0,
  }
}

/** The user's courses, including expired ones, or articles on exam topics (type 2). */
get('index', 'center/study', (call): StudyReply<StudiedCourse | StudiedPoint> => {
  if (call.number('type') === 2) {
    const { rows, total_page } = paged(call, searched(call, articlesOn(2)))
    return { lists: rows.map(({ id, title }) => ({ title, material_id: id })), total_page }
  }
  const { rows, total_page } = paged(call, searched(call, ownCourses(call)))
  return { lists: rows.map(course => studied(call, course)), total_page }
})
