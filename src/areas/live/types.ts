/** A live class. */
export interface LiveItem {
  id: number
  name: string
  /** 1: only for people who bought it or know its password. */
  type: number
  cover_img: string
  teacher_name: string
  teacher_photo: string
  /** 0 upcoming, 1 on air, 3 over, with a recording. */
  live_status: number
  /** 1: the user has booked it. */
  appointment: number
  buy_status: number
  /** The day as the service writes it. */
  live_day: string
  start_time: string
  end_time: string
  /** In seconds. */
  date_start_timestamp: number
  participants?: number
  /** What is sold with the class in it: 1 a course, 2 a class package. */
  bind_goods_type?: number
  bind_goods_id?: number
  /** Of the recording, in seconds: how long it is, how far the user has seen, and where they stopped. */
  bind_video_length?: number
  view_max_length?: number
  view_length?: number
  /** When the service was asked for all this, in ms. */
  asked?: number
  /** Added to those who are counted in the room. */
  admin_participants?: number
  /** 1: there is a stream that comes faster. */
  rts?: number
}

export type Addresses = Record<string, string>

/** What the live room needs to play a class. Whatever opens the room leaves it under `live_play_data`. */
export interface LivePlayData {
  live_status: number
  /** The group that talks in the room. */
  chat_id?: string
  name?: string
  /** 1: taller than wide. */
  screen_status?: number
  rts?: number
  /**
   * What is on air comes in several forms, each in qualities; a recording has one address. The service says `null` where
   * it has none.
   */
  play_url?: { rts?: Addresses | null; hls?: Addresses | null; flv?: Addresses | null; SD?: string } | null
  /** 1: the room shows how many are watching. */
  show_num?: number
  cover?: string
}

/** A recording on its way to the page that plays it. */
export type ReplayPlayItem = LiveItem & Pick<LivePlayData, 'screen_status' | 'play_url'>

/** The course or class package that opens an exclusive live class. */
export interface BoundGoods {
  cover_img?: string
  /** Of a course; a class package has a name. */
  title?: string
  name?: string
  subtitle?: string
  /** 0 to 5. */
  heat_num?: number
  sale_num?: number
}

declare module '@/phone/storage' {
  interface StoredValues {
    live_play_data: LivePlayData
  }
}
