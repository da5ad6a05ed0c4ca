import { Refuse, type Call } from '../../../core'
import { questionById } from '../bank'

/** The question that something is said about. */
export function requiredExam(call: Call): number {
  const question = questionById(call.required('exam_id'))
  if (!question) throw new Refuse('试题不存在')
  return question.id
}

export function requiredText(call: Call, missing: string): string {
  const text = call.text('content').trim()
  if (!text) throw new Refuse(missing)
  return text
}
