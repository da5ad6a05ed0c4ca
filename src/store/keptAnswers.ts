import { renewIds } from '@/utils/idOf'

/** An answer that the phone keeps until it is handed in. */
export interface CachedAnswer {
  answer: string
  exam_id: number
}

/** For answers out of storage. */
export const renewAnswers = (answers: CachedAnswer[] = []) =>
  answers.forEach(answer => renewIds(answer, 'exam_id'))

/** Kept answers with the names that their fields have at the service. */
export const toSend = (answers: readonly CachedAnswer[]) =>
  answers.map(({ exam_id: id, answer }) => ({ id, answer }))

/** Answers given in this window. If another window changes the record, it is read anew, and its objects aren't in here. */
const given = new WeakSet<CachedAnswer>()

/** Keeps the latest answer to each question, at the place of the first. Returns true for the first. */
export function keepAnswer(lists: CachedAnswer[], answer: CachedAnswer): boolean {
  const at = lists.findIndex(({ exam_id }) => exam_id === answer.exam_id)
  given.add(answer)
  lists.splice(at < 0 ? lists.length : at, 1, answer)
  return at < 0
}

/** The list with newer answers. The list itself stays as it is. */
export function withAnswers(lists: readonly CachedAnswer[], newer: readonly CachedAnswer[]): CachedAnswer[] {
  const all = [...lists]
  for (const answer of newer) keepAnswer(all, answer)
  return all
}

/**
 * The answers that are still to be handed in after `arrived` have arrived. An answer that was given again meanwhile is a
 * new object, and counts as unsent even if it is the same. Answers read anew from storage are compared by their text.
 */
export function notArrived(lists: readonly CachedAnswer[], arrived: readonly CachedAnswer[]): CachedAnswer[] {
  const settled = new Set(arrived)
  const texts = new Map(arrived.map(({ exam_id, answer }) => [exam_id, answer]))
  const hasArrived = (answer: CachedAnswer) =>
    settled.has(answer) || (!given.has(answer) && texts.get(answer.exam_id) === answer.answer)
  return lists.filter(answer => !hasArrived(answer))
}

/**
 * The JSON of each entry, kept until the entry changes: there can be tens of thousands of answers, and every tap stores
 * them all. It is plain ASCII, because storage is several times slower with anything else.
 */
const texts = new WeakMap<object, string>()

/** Call it for each entry that has changed. */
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
