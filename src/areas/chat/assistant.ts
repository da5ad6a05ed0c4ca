import { api } from '@/request'

/** The account that sends a message when a teacher has answered a question. */
export const assistant = api.create === 1 ? 'C2C185650' : 'C2C1186'

/** Reads such a message: "label:title~|~label:question". */
export function noticeOf(text: string): { title?: string; question?: string } {
  const [title, question] = text.split('~|~').map(part => part.split(':')[1])
  return { title, question }
}
