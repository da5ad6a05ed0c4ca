import type { ImGroupMember } from '@/phone/outside/messaging'
import { settings } from '@/utils/settings'

/** A member as lists show them. */
export interface Person {
  userID: string
  name: string
  avatar: string
  role?: ImGroupMember['role']
}

/** An entry among the members of a class that leads to the form for complaints. */
export const complaints: Person = {
  userID: '投诉老师',
  name: '投诉老师',
  avatar: settings.complaintPicture,
}
