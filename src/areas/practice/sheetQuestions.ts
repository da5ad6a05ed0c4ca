import type { Id } from '@/areas/question'
import { sameId } from '@/utils/sameId'
import { answerRecord } from './answerRecord'

/**
 * The questions on the card that was tapped last: what its filter hides is hidden on the next page, too. None if the
 * page was opened from elsewhere, with a question that doesn't stand there.
 */
export function sheetQuestions(userId: Id | undefined, openedWith = ''): readonly Id[] | undefined {
  const sheet = answerRecord(userId).value.examinationArr
  return sheet?.some(id => sameId(id, openedWith)) ? sheet : undefined
}

export function keepSheetQuestions(userId: Id | undefined, ids: Id[]): void {
  answerRecord(userId).change(record => void (record.examinationArr = ids))
}

/** Those of the questions that stood on the card. If all of them did, the card had no filter. */
export function onSheet<T extends { id: Id }>(questions: T[], sheet: readonly Id[] | undefined): T[] {
  if (!sheet || sheet.length === questions.length) return questions
  const ids = new Set(sheet.map(String))
  return questions.filter(({ id }) => ids.has(String(id)))
}
