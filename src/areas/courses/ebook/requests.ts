import { api, cm } from '@/request'
import type { EbookCatalogue, EbookChapterDetail } from './types'

type Id = string | undefined

export const catalogue = (id: Id) => cm<EbookCatalogue>(api.getBook, { id })
export const folder = (course_id: Id, chapter_id: Id) =>
  cm<EbookCatalogue>(api.getBook2, { course_id, chapter_id })

export const pdfChapter = (id: Id) => cm<{ info: EbookChapterDetail }>(api.getBook3, { id })
export const textChapter = (id: Id) => cm<{ info: EbookChapterDetail }>(api.ebook_content, { id })
