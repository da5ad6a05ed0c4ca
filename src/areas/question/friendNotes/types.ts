/** What somebody noted on a question, for everybody to read. */
export interface FriendNote {
  id: number
  /** Missing where notes can't be taken back. */
  member_id?: number
  nickname: string
  avatar: string
  /** Where the author works or learns. */
  unit_school?: string
  content: string
  like_num: number
  /** Above 0 when the person likes it. */
  like_status: number
  replies: FriendReply[]
  /** How many replies there are besides. */
  further?: number
}

export interface FriendReply {
  /** Of a reply that was written on this phone: the note it belongs to. Its own id is then in `ids`. */
  id: number
  ids?: number
  member_id: number
  nickname: string
  content: string
}

export interface FriendNotesReply {
  /** With the number of their replies, where not all of them come along. */
  lists: (FriendNote & { total_num?: number })[]
  total?: number
  total_page: number
}
