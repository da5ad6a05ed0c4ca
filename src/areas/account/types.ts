/** What the service tells about the signed-in user. */
export interface UserProfile {
  id: number
  avatar: string
  nickname: string
  /** The number as it is usually shown, with its middle hidden; "" when none is bound. */
  mobile: string
  mobile_full: string
  /** Whole days since the user joined. */
  days: number
  /** 1 for members of a private class. */
  svip: number
  level: number
  level_name: string
  /** Questions answered today and this week, and days of study in all. */
  today_num: number
  week_num: number
  study_num: number
  /** 1 while the study centre explains the chats. */
  im_guide: number
}

/** Where something unread waits: each flag is set when it is true or not 0. */
export interface ReadFlags {
  feedback: number | boolean
  /** Among the user's own questions to teachers, and among those the user urged. */
  qa_release: number | boolean
  qa_urge: number | boolean
}

export interface AdvertItem {
  id: number
  /** The place it stands at. */
  type: number
  image: string
  /** One of our pages, a web address, or nothing. */
  url: string
}

/** Whether the account may be untied from the phone it signed in with. */
export interface DeviceBinding {
  /** 0 asked for, 1 tied, 2 refused, 3 not tied. */
  status: number
  /** 1 when the user may ask for it. */
  equip_status: number
}

/** A course that was got by a code. */
export interface CodeRecord {
  course_img: string
  course_name: string
  /** The teacher who invited the user. */
  teacher_name: string
  create_time: string
}

export interface CodeRecords {
  /** How to redeem a code, as markup. */
  user_desc: string
  list: CodeRecord[]
}

/** What came of redeeming a code, in the service's words. */
export interface RedeemResult {
  title: string
  content: string
}
