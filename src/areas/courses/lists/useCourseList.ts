import { failed, type Reply } from '@/request'
import { onChanged } from '@/store/changes'
import { usePagedList, type PagedList } from '@/ui/usePagedList'
import { courseIdOf, type AnyCourse } from '@/ui/courses/course'

/** A course, a class or something else for sale. */
export type ListedRow = Pick<AnyCourse, 'id' | 'course_id'>

/** One page of a list, and whether there is another. */
export interface Rows<Given extends ListedRow> {
  rows: readonly Given[]
  more?: number
}

/** The lists that the service replies with go by different names: `rowsOf` takes the rows out. */
export async function asRows<Answer, Given extends ListedRow>(
  ask: Promise<Reply<Answer>>,
  rowsOf: (answer: Answer) => readonly Given[] | undefined,
): Promise<Reply<Rows<Given>>> {
  const reply = await ask
  if (failed(reply)) return reply
  return { rows: rowsOf(reply as Answer) ?? [], more: (reply as { more?: number }).more }
}

/**
 * A paged list of what is for sale. After a purchase, a booking or a lesson it is loaded anew, so that it shows what the
 * person has, and how far they are.
 */
export function useCourseList<Given extends ListedRow>(
  load: (page: number) => Promise<Reply<Rows<Given>>>,
): PagedList<Given> {
  const list = usePagedList(load, ({ rows, more }: Rows<Given>) => ({ rows, more }), courseIdOf)
  onChanged(['courses', 'lives', 'chapters', 'lessons'], () => void list.renew())
  return list
}
