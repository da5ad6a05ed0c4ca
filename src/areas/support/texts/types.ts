/** A notice to all users. */
export interface Notice {
  id: number
  title: string
}

export interface NoticesReply {
  lists: Notice[]
  more: number
}

export interface NoticeText {
  title: string
  /** Markup. */
  content: string
  publisher: string
  create_time: string
}

export interface ArticleText {
  title: string
  /** The source of the article. */
  from?: string
  publish_time: string
  hits: number | string
  /** Markup. */
  content: string
  cover_img: string
  advert_image?: string
  advert_url?: string
}

export interface RecommendedArticle {
  id: number
  title: string
  create_time: string
  hits: number | string
  cover_img: string
}
