import { draft, draftPlaces } from '@/store/drafts'
import type { AnswersById } from '../types'

/**
 * Keeps what somebody has chosen or typed and not confirmed yet, until they come back. `work` names what the questions
 * are answered for, such as practice on a chapter.
 */
export function answerDrafts(work: string, userId?: number) {
  /** What was handed in last, on whatever phone, as far as this visit knows. */
  let handedIn: AnswersById = {}
  const placeOf = (id: number) => `${work} ${id}`
  /** The text alone; or in a list with the answer that had been handed in by then, if there was one. */
  const draftOf = (id: number) => draft<string | readonly string[]>(placeOf(id), userId)
  const partsOf = (id: number) => [draftOf(id).value].flat() as [text: string, handedIn?: string]

  function keep({ id }: { id: number }, text: string): void {
    const answer = handedIn[id]
    if (text) draftOf(id).value = answer === undefined ? text : [text, answer]
    else if (draftOf(id).value) draftOf(id).value = ''
  }
  /** The questions that have a draft. */
  function find<Question extends { id: number }>(questions: readonly Question[]): Question[] {
    const places = new Set(draftPlaces(userId))
    return questions.filter(({ id }) => places.has(placeOf(id)))
  }
  return {
    keep,
    find,
    textOf: ({ id }: { id: number }) => partsOf(id)[0],
    /** Whether another phone may have handed in the question since: this visit hasn't heard yet. */
    mayBeOld: ({ id }: { id: number }) => partsOf(id).length > 1 && handedIn[id] === undefined,
    /** When these questions are begun anew. */
    forget: (questions: readonly { id: number }[]) => find(questions).forEach(question => keep(question, '')),

    /**
     * Forgets the drafts of questions that were handed in on another phone since, and returns these questions. The other
     * drafts are kept with what is handed in by `now`.
     */
    forgetOld<Question extends { id: number }>(questions: readonly Question[], now: AnswersById): Question[] {
      handedIn = now
      return find(questions).filter(question => {
        const answer = now[question.id]
        const [text, answerBefore = answer] = partsOf(question.id)
        const isOld = answer !== undefined && answer !== answerBefore
        keep(question, isOld ? '' : text)
        return isOld
      })
    },
  }
}
