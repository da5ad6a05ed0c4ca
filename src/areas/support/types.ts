/** A way to reach customer service. */
export interface CustomerServiceChannel {
  /** 1: `url` is a link for the phone to open, 2: the address of a picture, usually a QR code. */
  url_type: number | string
  url: string
  /** The slot it belongs to; pages that need one certain channel look for it. */
  sort: number | string
}

/** A teacher's live class that pages advertise. */
export interface LiveBadgeInfo {
  /** 1: on air; anything else: still to come. */
  type: number | string
  avatar: string
  nickname: string
  /** When it begins, ready to show. */
  play_time: string
  /** The exam subject that is taught. */
  basic_name: string
  /** The QR code that leads there. */
  er_code: string
  remark?: string
}
