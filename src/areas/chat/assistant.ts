import { api } from '@/request'

/** Writes when teachers have answered a question. */
export const assistant = api.create === 1 ? 'C2C185650' : 'C2C1186'

/** Its texts are made of parts, each with a label: what it is about, and the question. */
export function noticeOf(text: string): { title?: string; question?: string } {
  const [title, question] = text.split('~|~').map(part => part.split(':')[1])
  return { title, question }
}
