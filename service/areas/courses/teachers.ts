import type { TeacherCourse, TeacherInfo } from '@/areas/courses/teacher/requests'
import { get, Refuse, type Call } from '../../core'
import { catalogueOf, isVideo, soldCourse } from './catalogue'
import { courseEntry, teachers } from './offers'
import { buyStatus } from '../shop/ownership'

const summaries: Record<number, string> = {
  1: '三甲医院护士长，主任护师，从事临床护理与护考教学二十年。\n擅长把复杂的病理过程讲成病房里的小故事。',
  2: '护理学硕士，连续八年主讲护士资格考试，著有《护考真题精解》。',
}

function requiredTeacher(call: Call) {
  const found = teachers.find(({ teacher_id }) => teacher_id === call.number('teacher_id'))
  if (!found) throw new Refuse('老师不存在')
  return found
}

get('third', 'course/teacher_info', (call): { info: TeacherInfo } => {
  const { teacher_id, teacher_portrait } = requiredTeacher(call)
  const course = soldCourse(call.number('course_id'))
  return {
    info: {
      img: `/service/media/teacher-${teacher_id}.png`,
      portrait: teacher_portrait,
      summary: summaries[teacher_id]!,
      course_title: course?.title ?? '',
      course_cover_img: course?.cover_img ?? '',
      course_buy_status: buyStatus(call, 'course', course?.id ?? 0),
      try_status: 1,
    },
  }
})

get('third', 'course/teacher_courses', (call): { list: TeacherCourse[] } => {
  const { teacher_id } = requiredTeacher(call)
  const list = catalogueOf(call)
    .filter(isVideo)
    .map(course => courseEntry(call, course))
    .map(entry => ({ ...entry, virtual_sale_num: entry.sale_num }))
    .filter(({ teachers: own = [] }) => own.some(teacher => teacher.teacher_id === teacher_id))
  return { list: list.slice(0, 6) }
})
