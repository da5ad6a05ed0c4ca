export interface NewsCategory {
  /** The category with the id 0 carries the featured articles. */
  id: number
  name: string
}

export interface NewsArticle {
  id: number
  title: string
  subtitle: string
  cover_img: string
  /** Shown with a featured article. */
  publish_time: string
  /** Shown in the list. */
  publish_date: string
  hits: number
  /** 1: featured. */
  top: number
}

export interface ArticlesReply {
  list: NewsArticle[]
  more: number
}
