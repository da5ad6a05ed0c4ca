import type { ImGroupMember } from '@/phone/outside/messaging'
import { settings } from '@/utils/settings'

/** Somebody in the lists of a group. */
export interface Person {
  userID: string
  name: string
  avatar: string
  role?: ImGroupMember['role']
}

/** Stands among the members of a class and leads to the form for complaints. */
export const complaints: Person = {
  userID: '投诉老师',
  name: '投诉老师',
  avatar: settings.complaintPicture,
}
