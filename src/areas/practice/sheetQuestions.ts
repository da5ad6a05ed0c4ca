import { answerRecord } from './answerRecord'

/**
 * The questions on the card that was tapped last: what its filter hides is hidden on the next page, too. None if the
 * page was opened from elsewhere, with a question that doesn't stand there.
 */
export function sheetQuestions(
  userId: number | undefined,
  openedWith?: number,
): readonly number[] | undefined {
  const sheet = answerRecord(userId).value.examinationArr
  return sheet?.some(id => id === openedWith) ? sheet : undefined
}

export function keepSheetQuestions(userId: number | undefined, ids: number[]): void {
  answerRecord(userId).change(record => void (record.examinationArr = ids))
}

/** Those of the questions that stood on the card. If all of them did, the card had no filter. */
export function onSheet<T extends { id: number }>(questions: T[], sheet: readonly number[] | undefined): T[] {
  if (!sheet || sheet.length === questions.length) return questions
  const ids = new Set(sheet)
  return questions.filter(({ id }) => ids.has(id))
}
