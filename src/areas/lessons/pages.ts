import { page, type AreaPages } from '@/ui/areaPages'

const lessonPage = () => import('./lesson/LessonPage.vue')

export const pages: AreaPages = {
  'pages1/video_list/video_list': page(() => import('./catalogue/CataloguePage.vue')),
  'pages1/video_list/video_look': page(lessonPage),
  'pages1/video_list/video_look_new': page(lessonPage, { mode: 'inPage' }),

  'pages1/video_list/videoDown': page(() => import('./downloads/DownloadsPage.vue')),
  'pages1/video_list/videoDownPlayer': page(() => import('./downloads/OfflinePage.vue')),

  'pages2/free_video_list/free_video_list': page(() => import('./catalogue/CataloguePage.vue'), {
    kind: 'free',
  }),
  'pages2/free_video_player/free_video_player': page(() => import('./free/FreePlayerPage.vue')),
  'pages2/floatDetail/floatDetail': page(() => import('./free/TrialPage.vue')),
}
