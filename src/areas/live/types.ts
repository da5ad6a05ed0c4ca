/** A live class. */
export interface LiveItem {
  id: number
  name: string
  /** 1: only for who bought it or knows its password. */
  type: number
  cover_img: string
  teacher_name: string
  teacher_photo: string
  /** 0 upcoming, 1 on air. */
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
}

/** What the live room needs to play a class. Who opens the room leaves it under `live_play_data`. */
export interface LivePlayData {
  live_status: number
  /** 1: the room shows how many are watching. */
  show_num?: number
  cover?: string
}

declare module '@/phone/storage' {
  interface StoredValues {
    live_play_data: LivePlayData
  }
}
