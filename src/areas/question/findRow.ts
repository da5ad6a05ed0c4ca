import { failed, type Reply } from '@/request'

/** Loads a list page by page until one of its rows is found. Gives `null` if the row no longer exists. */
export async function findRow<Answer, Row extends { id: number }>(
  id: number,
  load: (page: number) => Promise<Reply<Answer>>,
  read: (answer: Answer, page: number) => { rows: readonly Row[]; more: boolean | number },
): Promise<Reply<Row | null>> {
  const seen = new Set<number>()
  for (let page = 1; ; page++) {
    const answer = await load(page)
    if (failed(answer)) return answer
    const { rows, more } = read(answer, page)
    const found = rows.find(row => row.id === id)
    const known = seen.size
    rows.forEach(row => seen.add(row.id))
    // A page that adds nothing is the last one, whatever the service says.
    if (found || !more || seen.size === known) return found ?? null
  }
}
