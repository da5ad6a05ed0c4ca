import type { ExamSubject, SubjectCategory, SubjectChoice } from './subjects'

/** A subject and the category it was found or tapped in. */
export interface Chosen {
  category: SubjectCategory
  subject: ExamSubject
}

/** Titles in this category are only clear together with the category's own title. */
const categoryInTitle = 26

export function titleOf({ category, subject }: Chosen): string {
  return category.id === categoryInTitle ? `${category.title}-${subject.title}` : subject.title
}

/** Finds the account's subject in the tree; where several categories hold it, the last one counts. */
export function findChosen(
  categories: readonly SubjectCategory[],
  { basic_id, city_id }: SubjectChoice,
): Chosen | undefined {
  let wanted = basic_id
  let chosen: Chosen | undefined
  for (const category of categories) {
    const id = category.id === wanted ? city_id : wanted
    const subject = category.children.find(child => child.id === id)
    if (!subject) continue
    chosen = { category, subject }
    wanted = id
  }
  return chosen
}
