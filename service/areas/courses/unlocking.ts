import type { Activity, ChapterReply, CourseChapter } from '@/areas/courses/types'
import { Done, get, post, Refuse, type Call } from '../../core'
import { accountOfToken, userOf } from '../account/accounts'
import { courseById, total, type Chapter, type Course } from './banks'
import { activationCode } from '../shop/codes'
import { hasOpened, own } from '../shop/ownership'
import { doneNumbers } from '../question/records'

export function isUnlocked(call: Call, { locked, id, course_id }: Chapter): boolean {
  return !locked || hasOpened(call, 'course', course_id) || hasOpened(call, 'chapter', id)
}

/** A course's chapter tree as the user sees it. */
export function chapterTree(call: Call, course: Course): CourseChapter[] {
  const user = accountOfToken(call.world, call.token)
  const done = user ? doneNumbers(call.world, user.id) : new Map<number, number>()
  const node = (chapter: Chapter): CourseChapter => {
    const children = chapter.children.map(node)
    return {
      id: chapter.id,
      name: chapter.name,
      course_id: chapter.course_id,
      buy_status: isUnlocked(call, chapter) ? 1 : 0,
      done_num: children.length ? total(children, child => child.done_num) : (done.get(chapter.id) ?? 0),
      exam_num: chapter.exam_num,
      children,
    }
  }
  return course.chapters.map(node)
}

function requiredCourse(call: Call): Course {
  const course = courseById(call.required('id'))
  if (!course) throw new Refuse('课程不存在')
  return course
}

get('third', 'unlock/chapter', (call): ChapterReply => {
  const course = requiredCourse(call)
  return { lists: chapterTree(call, course), unlock: course.unlock }
})

post('third', 'unlock/code', call => {
  userOf(call)
  const course = requiredCourse(call)
  if (call.required('code_no').trim() !== activationCode) throw new Refuse('激活码错误或已被使用')
  own(call, 'course', course.id, { how: 'unlocked' })
  return new Done('解锁成功')
})

post('third', 'unlock/evaluate', call => {
  userOf(call)
  own(call, 'course', requiredCourse(call).id, { how: 'unlocked' })
  return new Done('感谢您的好评，全部章节已解锁')
})

const activities: Record<string, Activity> = {
  1: { name: '打卡解锁题库', image: '/service/media/activity.png' },
}

get('third', 'unlock/activity', call => {
  const info = activities[call.text('activity_id')]
  if (!info) throw new Refuse('活动已结束')
  return { info }
})
