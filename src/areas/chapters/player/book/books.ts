import { rules } from '@/areas/question'
import type { Query, Route } from '@/phone/pages'
import { api, type Endpoint } from '@/request'
import type { OlderPlayer } from '../player'

/** Where the questions of a book come from, and how one is taken out. Collected ones are not taken out here. */
export interface Shelf {
  entries: Endpoint
  takeOut?: Endpoint
}

const wrong: Shelf = { entries: api.recordWrongExams, takeOut: api.recordWrongDel }
const noted: Shelf = { entries: api.recordNoteExams, takeOut: api.recordNoteDel }
const collected: Shelf = { entries: api.recordCollectExams }

/** What sets the pages of the older books apart, beside what they are as players. */
export interface BookPlayer extends Omit<OlderPlayer, 'open'> {
  shelfOf(query: Query): Shelf
  /** So many questions come at a time. */
  limit: number
  /** What else is sent with the request for them. */
  fields?: Record<string, number>
  /** Further ones are asked for also on the way back. */
  asksBothWays?: boolean
  /** A question is taken out of the book of the year, not of all. */
  takesOutByYear?: boolean
}

const common = {
  header: 'progress',
  isExact: true,
  tools: ['report', 'note', 'takeOut', 'collect'],
  asksOnForNotes: true,
} as const

export const bookPlayers = {
  /** Answers them once more. */
  'pages1/errQuestion/errRedo': {
    ...common,
    shelfOf({ type, typeindex }) {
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
    shelfOf: () => wrong,
    limit: 10,
    slideMs: 300,
    marksRight: true,
  },
} satisfies Partial<Record<Route, BookPlayer>>
