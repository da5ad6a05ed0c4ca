import { navigateTo } from '@/phone/pages'
import { storage } from '@/phone/storage'
import type { LessonItem } from '../types'

export function openQuiz(lesson: LessonItem, course_id: number): void {
  storage.set('videoTestData', { ...lesson, course_id, chapter_id: lesson.id })
  navigateTo('pages1/video_list/test')
}
