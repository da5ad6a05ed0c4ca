import type { QueryInput, Route } from '@/phone/pages'
import { lessonRoute, playsInPage } from '@/ui/courses/lessonRoute'
import * as requests from '../requests'
import type { VideoChapter, VideoCourse } from '../types'
import { studiedRate } from './chapters'

/** What the catalogues of paid and of free courses differ in. */
interface CatalogueKind {
  ask: typeof requests.catalogue
  /** Where a chapter's lessons are played. */
  pageOf(chapter: VideoChapter, course: VideoCourse, chapters: readonly VideoChapter[]): [Route, QueryInput]
  isFree?: boolean
}

export const catalogueKinds: Record<'paid' | 'free', CatalogueKind> = {
  paid: {
    ask: requests.catalogue,
    pageOf: (chapter, course, chapters) => [
      lessonRoute(),
      {
        course_id: course.id,
        chapter_id: chapter.id,
        studyTime: playsInPage() ? studiedRate(chapter) : undefined,
        total_length: chapters.length,
        node_num: course.node_num,
      },
    ],
  },
  free: {
    ask: requests.freeCatalogue,
    pageOf: ({ id }, course) => [
      'pages2/free_video_player/free_video_player',
      { course_id: course.id, chapter_id: id },
    ],
    isFree: true,
  },
}
