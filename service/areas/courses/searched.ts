import type { Call } from '../../core'

/** The rows whose name holds what a search asks for; without a keyword all of them. */
export function searched<Row extends { title: string } | { name: string }>(
  call: Call,
  rows: readonly Row[],
): Row[] {
  const keyword = (call.text('keyword') || call.text('keywords')).trim().toLowerCase()
  return rows.filter(row => ('title' in row ? row.title : row.name).toLowerCase().includes(keyword))
}
