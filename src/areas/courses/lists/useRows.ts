import { failed, type Reply } from '@/request'
import { usePagedList, type PagedList } from '@/ui/usePagedList'

/** A course, a class or something else for sale; the lists name its id in two ways. */
export interface Row {
  id?: number
  course_id?: number
}

/** One page of a list, and whether there is another. */
export interface Rows<Given extends Row> {
  rows: readonly Given[]
  more?: number
}

export const idOf = ({ id, course_id }: Row) => id ?? course_id

/** The lists that the service replies with go by different names: `rowsOf` takes the rows out. */
export async function asRows<Answer, Given extends Row>(
  ask: Promise<Reply<Answer>>,
  rowsOf: (answer: Answer) => readonly Given[] | undefined,
): Promise<Reply<Rows<Given>>> {
  const reply = await ask
  if (failed(reply)) return reply
  return { rows: rowsOf(reply as Answer) ?? [], more: (reply as { more?: number }).more }
}

/** A paged list in which nothing stands twice, whatever has moved since the last page or comes again with each one. */
export function useRows<Given extends Row>(
  load: (page: number) => Promise<Reply<Rows<Given>>>,
): PagedList<Given> {
  const list: PagedList<Given> = usePagedList(load, ({ rows, more }: Rows<Given>, page) => {
    const known = new Set(page > 1 ? list.rows.value.map(idOf) : [])
    const fresh = rows.filter(row => !known.has(idOf(row)))
    return { rows: fresh, more: fresh.length ? more : 0 }
  })
  return list
}
