import { Hono } from 'hono'
import { perWorld, worldOf, type Call, type World } from '../../core'
import { accountOfToken, accounts, type Account } from '../account/accounts'

/** What can belong to a person. Ids count within their kind. */
export type OwnedKind = 'course' | 'class' | 'chapter' | 'lesson' | 'live' | 'article'

/** How a user got something, and until when it is valid. */
export interface Right {
  /** "free": only the free part is open. What is locked stays locked. */
  how: 'bought' | 'unlocked' | 'free'
  /** In milliseconds. */
  since: number
  until: number
}

/** The one record of what belongs to whom. Every list, price and lock reads it. */
const rights = perWorld(() => new Map<number, Map<string, Right>>())

type Given = readonly [kind: OwnedKind, id: number, right?: Partial<Right>]
const beginnings: ((owner: Account) => Given[])[] = []

/** Tells what users own from the start. Each area calls it for the things that it sells. */
export function beginWith(given: (owner: Account) => Given[]): void {
  beginnings.push(given)
}

const year = 365 * 86_400_000

const newRight = (given: Partial<Right> = {}): Right => {
  const since = given.since ?? Date.now()
  return { how: 'bought', until: since + year, ...given, since }
}

function rightsOf(world: World, owner: Account): Map<string, Right> {
  const users = rights(world)
  if (!users.has(owner.id)) {
    const given = beginnings.flatMap(begin => begin(owner))
    users.set(owner.id, new Map(given.map(([kind, id, right]) => [`${kind} ${id}`, newRight(right)])))
  }
  return users.get(owner.id)!
}

/** What the caller has of it, also when it has run out. */
export function rightTo(call: Call, kind: OwnedKind, id: number | string): Right | undefined {
  const owner = accountOfToken(call.world, call.token)
  return owner && rightsOf(call.world, owner).get(`${kind} ${id}`)
}

/** Things that cost nothing belong to everybody, also without a sign-in. */
const givenAway = new Set<string>()
export const giveAway = (kind: OwnedKind, id: number) => void givenAway.add(`${kind} ${id}`)

export function owns(call: Call, kind: OwnedKind, id: number | string): boolean {
  return givenAway.has(`${kind} ${id}`) || (rightTo(call, kind, id)?.until ?? 0) > Date.now()
}

/** The same as replies write it. */
export const buyStatus = (call: Call, kind: OwnedKind, id: number | string): 0 | 1 =>
  owns(call, kind, id) ? 1 : 0

/** Whether what is locked for others is open to the caller. */
export function hasOpened(call: Call, kind: OwnedKind, id: number | string): boolean {
  return owns(call, kind, id) && rightTo(call, kind, id)?.how !== 'free'
}

/** Gives something to a user, by default as bought for a year. A right that lasts longer stays. */
export function grant(
  world: World,
  to: Account,
  kind: OwnedKind,
  id: number | string,
  given?: Partial<Right>,
): void {
  const rights = rightsOf(world, to)
  const [before, right] = [rights.get(`${kind} ${id}`), newRight(given)]
  if (before?.how !== right.how || before.until < right.until) rights.set(`${kind} ${id}`, right)
}

export const revoke = (world: World, from: Account, kind: OwnedKind, id: number | string) =>
  void rightsOf(world, from).delete(`${kind} ${id}`)

/** Makes something the caller's. */
export function own(call: Call, kind: OwnedKind, id: number | string, given?: Partial<Right>): void {
  const owner = accountOfToken(call.world, call.token)
  if (owner) grant(call.world, owner, kind, id, given)
}

export const routes = new Hono()

/** A purchase made elsewhere, for tests: `{ mobile: '13800000001', kind: 'course', id: 11002 }`. */
routes.post('/control/own', async context => {
  const { mobile, kind, id } = await context.req.json<{ mobile: string; kind: OwnedKind; id: number }>()
  const world = worldOf(context)
  grant(
    world,
    accounts(world).find(account => account.mobile === mobile)!,
    kind,
    id,
  )
  return context.text('ok')
})
