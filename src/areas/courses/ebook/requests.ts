import { api, cm } from '@/request'
import type { EbookCatalogue, EbookChapterDetail } from './types'

export const catalogue = (id?: number) => cm<EbookCatalogue>(api.getBook, { id })
export const folder = (course_id: number | undefined, chapter_id: number | undefined) =>
  cm<EbookCatalogue>(api.getBook2, { course_id, chapter_id })

export const pdfChapter = (id?: number) => cm<{ info: EbookChapterDetail }>(api.getBook3, { id })
export const textChapter = (id?: number) => cm<{ info: EbookChapterDetail }>(api.ebook_content, { id })
