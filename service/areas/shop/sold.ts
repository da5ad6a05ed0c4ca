import type { Coupon, Variant } from '@/areas/shop'
import { Refuse, type Call, type World } from '../../core'
import type { Account } from '../account/accounts'
import { grant, owns, revoke, type OwnedKind } from './ownership'

/**
 * What an order can be for. Ids count within their kind. A paper is one of the mock exams' web site, a card makes a
 * member.
 */
export type SoldKind =
  Extract<OwnedKind, 'course' | 'class' | 'lesson' | 'article'> | 'product' | 'paper' | 'card'

/** Something for sale by its kind and id. */
export type Ref = readonly [kind: SoldKind, id: number]

export interface Sale {
  id: number
  title: string
  cover_img: string
  /** In yuan: "99.00". */
  price: string
  original_price: string
  label?: string[]
  sale_num?: number
  /** Of a course: what it is, and how its chapters stand. */
  type?: number
  temp_type?: number
  /** Courses that are sold in its place, as its variants, each at a price of its own. */
  composes?: number[]
  /** Its versions, each at a price of its own. */
  specs?: (Variant & { name: string })[]
  /** What can be ordered along with it, and what comes free with it. */
  addOns?: Ref[]
  frees?: Ref[]
  /** It is sent to an address. */
  isPosted?: boolean
}

interface Shelf {
  find(call: Call, id: number): Sale | undefined
  /** What the buyer gets for their money; by default what the order names is theirs. */
  give?(to: Buyer, id: number): void
  /** Whether the caller has it, where that takes more than to own it. */
  has?(call: Call, id: number): boolean
  /** Coupons of these scenes count, beside those for everything. */
  scenes?: Coupon['scene_type'][]
}

export interface Buyer {
  world: World
  account?: Account
}

const shelves = new Map<SoldKind, Shelf>()

/**
 * The catalogue: each area says here what it sells. Lists, pages, checkouts and orders take title and price from it.
 *
 *     sells('class', { find: (call, id) => ({ …, price: priceOfClass(call, id) }) })
 */
export function sells(kind: SoldKind, shelf: Shelf): void {
  shelves.set(kind, shelf)
}

export const scenesOf = (kind: SoldKind) => shelves.get(kind)?.scenes ?? []

export function sold(call: Call, [kind, id]: Ref): Sale {
  const found = shelves.get(kind)?.find(call, id)
  if (!found) throw new Refuse('商品不存在或已下架')
  return found
}

/** Whether the caller has it, and so can't buy it again. What comes by post, or is used up, can be bought again. */
export function has(call: Call, { kind, id }: { kind: SoldKind; id: number }): boolean {
  const shelf = shelves.get(kind)
  return shelf?.has?.(call, id) ?? (!shelf?.give && owns(call, kind as OwnedKind, id))
}

/** What can be ordered along with something. */
export const addOnsOf = (call: Call, ref: Ref): Ref[] =>
  (sold(call, ref).addOns ?? []).filter(([kind, id]) => !has(call, { kind, id }))

/** What comes with something at no cost, and is not the caller's already. */
export const companionsOf = (call: Call, ref: Ref): Ref[] =>
  (sold(call, ref).frees ?? [])
    .filter(([kind, id]) => !has(call, { kind, id }))
    .flatMap(free => [free, ...companionsOf(call, free)])

export function give(to: Buyer, [kind, id]: Ref): void {
  const shelf = shelves.get(kind)
  if (shelf?.give) shelf.give(to, id)
  else if (to.account) grant(to.world, to.account, kind as OwnedKind, id)
}

/** Takes it from the buyer again. What can't be undone, such as a paper that was sat, stays as it is. */
export function takeBack(from: Buyer, [kind, id]: Ref): void {
  if (from.account && !shelves.get(kind)?.give) revoke(from.world, from.account, kind as OwnedKind, id)
}
