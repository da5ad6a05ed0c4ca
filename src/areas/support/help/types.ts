export interface HelpCategory {
  _id: number
  title: string
}

/** A common question in a list. */
export interface HelpProblem {
  id: number
  name: string
}

/** A common question with its answer: plain text, pictures, and the address of a film. */
export interface HelpAnswer {
  name: string
  answer?: string
  images?: string[]
  video?: string
}
