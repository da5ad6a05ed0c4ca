export interface EbookInfo {
  id: number
  title: string
  cover_img: string
  /** How many read it; the list of a folder's chapters names it otherwise. */
  read_num?: number
  virtual_sale_num?: number
  node_num: number
  /** How long it can be read after buying, in words; nothing means for ever. */
  effective_time?: string
  /** 1: the user has it. */
  buy_status: number
  /** The folder whose chapters are listed. */
  chapter_name?: string
}

export interface EbookChapter {
  id: number
  name: string
  /** 1 a folder, 2 a chapter to read. Inside a folder there are only chapters. */
  node_type?: number
  /** 1 rich text, otherwise a PDF. */
  ebook_type: number
  node_num?: number
  /** Above 0: can be read without buying. */
  try_num: number
  /** 1: opens once a friend has tapped a shared link. */
  share_status: number
  /** 0: no friend has. */
  lock_status: number
}

export interface EbookCatalogue {
  info: EbookInfo
  lists: EbookChapter[]
}

/** A chapter as it is read. */
export interface EbookChapterDetail {
  name: string
  buy_status: number
  free_status?: number
  /** Of a PDF; empty when it is no longer offered. */
  ebook_url?: string
  /** Of a rich text, with the colour that its key words are written in. */
  ebook_content?: string
  ebook_color?: string
}
