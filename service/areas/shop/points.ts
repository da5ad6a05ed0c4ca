import { perWorld, type World } from '../../core'
import type { Account } from '../account/accounts'

/** The sample student's points; others begin with none. */
const atFirst = new Map([[1001, 25]])

/** One balance for everything that is paid with points: goods, orders, days to make up for. */
const balances = perWorld(() => new Map(atFirst))

export const pointsOf = (world: World, owner?: Pick<Account, 'id'>) =>
  balances(world).get(owner?.id ?? 0) ?? 0

export function addPoints(world: World, account: Account, points: number): void {
  balances(world).set(account.id, pointsOf(world, account) + points)
}
