import type { Route } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'

export const playsInPage = () => session.user?.tourist === 1 || Number(storage.get('videoTypePlay')) === 3

/** Where lessons are played for this person. */
export const lessonRoute = (): Route =>
  playsInPage() ? 'pages1/video_list/video_look_new' : 'pages1/video_list/video_look'
