/** What is for sale: a course, a book, a paper or a class package. */
export interface Goods {
  id: number
  /** 1 question bank, 2 video course, 3 book, 4 paper; only the hot list tells it. */
  type?: number
  /** A class package has a `name` instead. */
  title?: string
  name?: string
  cover_img: string
  /** 1 new, 2 hot. */
  badge_type: number
  label: string[]
  sale_num: number
  /** 1: bought. */
  buy_status: number
  original_price: string
  price: string
  /** 1: the price is the lowest of several. */
  compose?: number
}
