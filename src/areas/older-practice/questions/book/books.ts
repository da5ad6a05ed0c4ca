import { rules } from '@/areas/question'
import type { Query, Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { OlderKind } from '../kind'

/** Where the questions of a book come from, and how one is taken out. Collected ones are not taken out here. */
export interface Source {
  name: '错题' | '笔记' | '收藏'
  entries: Endpoint
  takeOut?: Endpoint
}

const wrong: Source = { name: '错题', entries: api.recordWrongExams, takeOut: api.recordWrongDel }
const noted: Source = { name: '笔记', entries: api.recordNoteExams, takeOut: api.recordNoteDel }
const collected: Source = { name: '收藏', entries: api.recordCollectExams }

/** What sets the pages of the older books apart, beside what every older page of questions has. */
export interface BookKind extends Omit<OlderKind, 'open'> {
  sourceOf(query: Query): Source
  /** So many questions come at a time. */
  limit: number
  /** What else is sent with the request for them. */
  fields?: Record<string, number>
  /** The next page is also loaded while the person goes back. */
  asksBothWays?: boolean
  /** A question is taken out of the book of the year, and stays in those of other years. */
  takesOutByYear?: boolean
  /** It shows the first page only, with questions of all years. */
  isShort?: boolean
}

const common = {
  header: 'progress',
  isExact: true,
  tools: ['report', 'note', 'takeOut', 'collect'],
  asksOnForNotes: true,
} as const

export const bookKinds = {
  /** Answers them once more. */
  'pages1/errQuestion/errRedo': {
    ...common,
    sourceOf({ type, typeindex }) {
      if (type === '4' || typeindex === '2') return noted
      return type === '5' || typeindex === '3' ? collected : wrong
    },
    limit: 700,
    fields: { limit: 700, compress: 1 },
    asksBothWays: true,
    takesOutByYear: true,
    rule: rules.judgedOnTap,
    slideMs: 100,
    isQuiet: true,
  },
  /** Shows what went wrong, with the answers given then. */
  'pages1/errQuestion/lookErr': {
    ...common,
    sourceOf: () => wrong,
    limit: 10,
    slideMs: 300,
    marksRight: true,
  },
} satisfies Partial<Record<Route, BookKind>>

/** The oldest page, where every question is answered by one tap. */
export const oldestBook: BookKind = {
  ...common,
  sourceOf: ({ showType }) => [wrong, noted][Number(showType)] ?? collected,
  limit: 10,
  isShort: true,
  rule: { ...rules.oneOption, judges: true },
  slideMs: 200,
  explainsFirst: true,
}
