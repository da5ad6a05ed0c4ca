import type { PlanSubject } from './types'

const all = 'all'

/** The rows that are subjects themselves. */
export const subjectsOf = (rows: readonly PlanSubject[]) => rows.filter(({ id }) => id !== all)

export const isWhole = (rows: readonly PlanSubject[], chosen: readonly PlanSubject[]) =>
  chosen.length === subjectsOf(rows).length

/** A tap on a row: what is chosen then, in the order of choosing. */
export function toggled(
  rows: readonly PlanSubject[],
  chosen: readonly PlanSubject[],
  row: PlanSubject,
): readonly PlanSubject[] {
  if (row.id === all) return isWhole(rows, chosen) ? [] : subjectsOf(rows)
  return chosen.includes(row) ? chosen.filter(one => one !== row) : [...chosen, row]
}

/** What the service is told. */
export const idsOf = (rows: readonly PlanSubject[], chosen: readonly PlanSubject[]) =>
  isWhole(rows, chosen) ? all : chosen.map(({ id }) => id).join()
