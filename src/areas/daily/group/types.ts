/** People who practise every day together. */
export interface StudyGroup {
  name: string
  /** What they have set out to do. */
  signature: string
  /** 0: the person may not change the group. */
  edit_status: number
  level: number
  num: number
  next_level_num: number
  next_level_gap: number
  total_done_num: number
  /** In per cent. */
  day_rate: number | string
  /** 1: the others were reminded today. */
  remind_status: number
  undone_num: number
  /** The rules, as markup. */
  group_desc: string
}

export interface GroupMember {
  id: number
  member_id: number
  avatar: string
  nickname: string
  unit_school?: string
  done_num: number
}

export interface GroupMedal {
  id: number
  icon: string
  name: string
  remark: string
  /** 0: not won yet. */
  status: number
  /** How far it is to it, in words and in numbers. */
  un_desc: string
  un_value: number
  value: number
  get_time: string
}

export interface GroupReply {
  /** Missing for people without a group. */
  group?: StudyGroup
  lists: GroupMember[]
  medals: GroupMedal[]
}

/** A group in a ranking. */
export interface BoardEntry {
  name: string
  avatars: string[]
  medal_num: number
  num: number
  done_num: number
  /** Told of the person's own group. */
  rank_num?: number
}

export interface BoardReply {
  mine?: BoardEntry | null
  lists: BoardEntry[]
  total_page: number
}
