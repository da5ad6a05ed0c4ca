import { isOffline } from '@/phone/network'
import { api, cm, failed, noMessagingAccount, post, quietly, type Reply } from '@/request'
import { globalData } from '@/store/globalData'
import type { ClassGroup, FoundMember, GroupFile } from './types'

/** Logs why a group could not be loaded. `place` is the number of the place in the code. */
export function reportGroupFailure(place: number, id: string, reply: object): void {
  if (isOffline()) return
  const record = `im获取群信息失败${place}-${id}-${globalData.version}：${JSON.stringify(reply)}`
  void post(api.debugLog, { record }, quietly)
}

interface ClassGroups {
  lists: ClassGroup[]
  total: number
  total_page: number
}

/** The groups of the user's classes whose names hold `name`. Without an account for messaging they have none. */
export async function classGroups(page: number, name: string): Promise<Reply<ClassGroups>> {
  const reply = await cm<ClassGroups>(api.imIndex, { page, limit: 20, name })
  const hasNone = failed(reply) && reply?.msg === noMessagingAccount
  return hasNone ? { lists: [], total: 0, total_page: 0 } : reply
}

/** The groups of the classes that another user is in, for teachers. */
export const groupsOf = (account: string) =>
  cm<{ list?: Pick<ClassGroup, 'group_id' | 'name'>[] }>(
    api.imGet_user_grades,
    {
      page: 1,
      limit: 20,
      account,
    },
    quietly,
  )

export const isTeacher = (account: string) =>
  cm<{ teacher?: number }>(api.imCheck_teacher, { account }, quietly)

/** The members of a group whose names hold `keywords`, for teachers. */
export const searchMembers = (group_id: string, keywords: string) =>
  post<{ list: FoundMember[] }>(api.imSearch_student, { group_id, keywords })

interface FileQuery {
  group_id: string
  /** 1 pictures, 2 films, 3 anything else. */
  type: number
  keyword: string
  /** In seconds, or "" for any day. */
  start_time: number | ''
  end_time: number | ''
}

export const groupFiles = (page: number, query: FileQuery) =>
  cm<{ list: GroupFile[]; more: number }>(api.fileFile_list, { page, limit: 21, ...query })
