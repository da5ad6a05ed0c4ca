import { lastPlaces } from '@/store/lastPlaces'
import type { LessonItem, VideoChapter } from './types'

/** The chapters and lessons that were opened last. */
export const lastStudied = lastPlaces<VideoChapter, 'item', LessonItem>('video', 'item')
