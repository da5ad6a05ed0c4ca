import { send } from '@/phone/network'
import { addressOf, api, cm, failed, orAsGuest, post, readEnvelope, type Reply } from '@/request'
import { shownUser } from '@/store/changes'
import { isThere, sendOnce } from '@/store/sendOnce'
import { session } from '@/store/session'
import { findChosen } from './choice'

/** An exam subject: question banks, courses and classes are served for one at a time. */
export interface ExamSubject {
  id: number
  title: string
  /** Questions the user has done in it, and how many per cent of them were right. */
  done_num?: number
  correct_rate?: number | string
}

export interface SubjectCategory {
  id: number
  title: string
  children: ExamSubject[]
}

/** The account's choice. `basic_id` is a subject, or a category whose subject `city_id` is chosen. */
export interface SubjectChoice {
  basic_id?: number | ''
  city_id?: number | ''
}

export interface SubjectTree {
  categories: SubjectCategory[]
  info: SubjectChoice
}

/** The same tree is served on two bases, which name its list differently. */
const sources = {
  third: { path: api.thirdBasicList, choosing: api.thirdBasicAction, list: 'list' },
  index: { path: api.indexBasicList, choosing: api.indexBasicAction, list: 'lists' },
} as const
type Base = keyof typeof sources

/**
 * The subjects there are, and which one the account has chosen, perhaps on another phone. Gives the refusal when there is no
 * answer.
 */
export async function loadSubjects(base: Base) {
  const { path, list } = sources[base]
  const asker = shownUser()
  const reply = await cm<{ info?: SubjectChoice } & Record<'list' | 'lists', SubjectCategory[] | undefined>>(
    path,
  )
  if (failed(reply)) return reply
  const categories = (reply[list] ?? []).map(category => ({ ...category, children: category.children ?? [] }))
  const tree: SubjectTree = { categories, info: reply.info ?? {} }
  if (!asker.change) followChoice(tree)
  return tree
}

/** What the phone keeps for a subject, such as a day's answers, belongs to the one that the service serves now. */
function followChoice({ categories, info }: SubjectTree): void {
  const chosen = findChosen(categories, info)?.subject.id
  if (chosen && !lacksSubject() && chosen !== session.user?.basic_type)
    session.update(session.user?.id, { basic_type: chosen })
}

/** The same without a sign-in. Only the mini program's endpoint allows that. */
export async function loadPublicSubjects(): Promise<Reply<SubjectCategory[]>> {
  try {
    const reply = await send({ url: addressOf(api.indexBasicList), headers: { systemType: 'applet' } })
    const envelope = await readEnvelope(reply)
    if (failed(envelope)) return envelope
    const answer = envelope.data as { lists?: SubjectCategory[] } | null
    return envelope.code === 1 ? (answer?.lists ?? []) : undefined
  } catch {
    return undefined
  }
}

/** Whether the signed-in user has not chosen a subject yet. */
export const lacksSubject = () => session.user !== undefined && !Number(session.user.basic_type)

/** Makes a subject the account's choice. */
export function chooseSubject(base: Base, id: number | undefined) {
  const isChosen = isThere(
    () => orAsGuest(() => loadSubjects(base)),
    ({ categories, info }) => id !== undefined && findChosen(categories, info)?.subject.id === id,
  )
  return sendOnce(`subject ${id}`, isChosen, () => post(sources[base].choosing, { id }))
}
