/** The group of a class. */
export interface ClassGroup {
  group_id: number | string
  name: string
  icon: string
}

/** A member of a group whom a teacher has searched for. */
export interface FoundMember {
  /** In the messaging. */
  member_id: number | string
  nickname: string
  avatar: string
}

/** What was uploaded to a group. */
export interface GroupFile {
  url: string
  filename: string
  /** "2026-05-01 08:00:00" */
  createtime: string
}
