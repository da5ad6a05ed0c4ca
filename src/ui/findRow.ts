import { failed, type Reply } from '@/request'
import { sameId } from '@/utils/sameId'

type Id = number | string

/** Looks through a list page by page, as the service has it now, for one of its rows: `null` when that is gone. */
export async function findRow<Answer, Row extends { id: Id }>(
  id: Id,
  load: (page: number) => Promise<Reply<Answer>>,
  read: (answer: Answer, page: number) => { rows: readonly Row[]; more: boolean | number },
): Promise<Reply<Row | null>> {
  for (let page = 1; ; page++) {
    const answer = await load(page)
    if (failed(answer)) return answer
    const { rows, more } = read(answer, page)
    const found = rows.find(row => sameId(row.id, id))
    if (found || !more) return found ?? null
  }
}
