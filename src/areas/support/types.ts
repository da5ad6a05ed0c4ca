/** A way to reach customer service. */
export interface CustomerServiceChannel {
  /** 1: `url` is a link to open, 2: a picture, usually a QR code. */
  url_type: number
  url: string
  /** The number of the channel: some pages look for a certain one. */
  sort: number
}

/** A teacher's live class that pages advertise. */
export interface LiveBadgeInfo {
  /** 1: on air; anything else: still to come. */
  type: number
  avatar: string
  nickname: string
  /** The beginning, ready to show. */
  play_time: string
  /** The exam subject. */
  basic_name: string
  /** The QR code that opens the live class. */
  er_code: string
  remark?: string
}
