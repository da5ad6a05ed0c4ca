export interface HelpCategory {
  _id: number | string
  title: string
}

/** A common question, as lists have it. */
export interface HelpProblem {
  id: number | string
  name: string
}

/** The same with its answer: a plain text, pictures, and the address of a film. */
export interface HelpAnswer {
  name: string
  answer?: string
  images?: string[] | null
  video?: string
}
