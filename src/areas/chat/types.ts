/** The group of a class. */
export interface ClassGroup {
  group_id: number | string
  name: string
  icon: string
}

/** A member of a group whom a teacher has searched for. */
export interface FoundMember {
  /** The member's id in the messaging. */
  member_id: number | string
  nickname: string
  avatar: string
}

export interface GroupFile {
  url: string
  filename: string
  /** "2026-05-01 08:00:00" */
  createtime: string
}
