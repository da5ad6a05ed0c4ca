import type { QuestionItem, QuestionType } from '../types'

/** How a page takes answers. A page without a rule shows everything, and nothing can be answered. */
export interface Rule {
  /** Questions of these types are answered by the tap on an option; the others by a button. */
  onTap: readonly QuestionType[]
  /** An answer is judged and explained, and stays. Otherwise it is recorded in silence, and can be changed. */
  judges: boolean
  /** The first answer to a question leads on to the next one. */
  movesOn?: boolean
  /** A multiple choice takes one option, too. */
  takesOne?: boolean
  /** To untick every option of a multiple choice is an answer, too. */
  takesNothing?: boolean
}

export const rules = {
  confirmFirst: { onTap: [], judges: true },
  judgedOnTap: { onTap: [1, 3], judges: true },
  silent: { onTap: [1, 3], judges: false, movesOn: true },
  changeable: { onTap: [1, 2, 3], judges: false },
  oneOption: { onTap: [1, 2, 3], judges: false, takesOne: true },
} as const satisfies Record<string, Rule>

/** Whether a question has something that waits for its button: a choice, or the text of a short answer. */
export function isToConfirm({ type, chooes, edit, isinit }: QuestionItem, { onTap, judges }: Rule): boolean {
  if (type === 4 || onTap.includes(type)) return false
  if (type === 5) return Boolean(edit)
  return !chooes && (judges || Boolean(isinit))
}
