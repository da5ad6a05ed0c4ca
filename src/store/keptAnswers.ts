import { sameId } from '@/utils/sameId'

/** An answer to a question as the phone keeps it until the submit. */
export interface CachedAnswer {
  answer: string
  exam_id: number | string
}

/** The answers that were given here. When another window has changed the record, all are read anew and are not these. */
const given = new WeakSet<CachedAnswer>()

/** Keeps one answer for each question, the latest, in the place of its first. Says whether it is the first. */
export function keepAnswer(lists: CachedAnswer[], answer: CachedAnswer): boolean {
  const at = lists.findIndex(({ exam_id }) => sameId(exam_id, answer.exam_id))
  given.add(answer)
  lists.splice(at < 0 ? lists.length : at, 1, answer)
  return at < 0
}

/**
 * What is still to be handed in once these have arrived. An answer given on the way takes the place of the one that was
 * sent, also when it says the same: what counts is the record itself. Only of what was read anew it is the text.
 */
export function notArrived(lists: readonly CachedAnswer[], arrived: readonly CachedAnswer[]): CachedAnswer[] {
  const settled = new Set(arrived)
  const texts = new Map(arrived.map(({ exam_id, answer }) => [String(exam_id), answer]))
  const hasArrived = (answer: CachedAnswer) =>
    settled.has(answer) || (!given.has(answer) && texts.get(String(answer.exam_id)) === answer.answer)
  return lists.filter(answer => !hasArrived(answer))
}

/**
 * An account may hold tens of thousands of answers, and every tap stores them all. So each entry of a record keeps its
 * text until it changes; and as plain ASCII, because storage takes several times as long for anything else.
 */
const texts = new WeakMap<object, string>()

/** To be called for each entry that has changed. */
export const forgetText = (entry: object) => void texts.delete(entry)

function textOf(entry: object): string {
  const text = texts.get(entry) ?? JSON.stringify(entry).replace(/[^\0-\x7f]/g, escaped)
  texts.set(entry, text)
  return text
}

const escaped = (letter: string) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`

const isEntries = (value: unknown): value is object[] =>
  Array.isArray(value) && value.every(entry => typeof entry === 'object' && entry !== null)

/** The JSON of a record whose sections are lists of entries. */
export function answersToText(record: object): string {
  const fields = Object.entries(record)
    .filter(([, value]) => value !== undefined)
    .map(
      ([name, value]) => `"${name}":${isEntries(value) ? `[${value.map(textOf)}]` : JSON.stringify(value)}`,
    )
  return `{${fields}}`
}
