import type { Context } from 'hono'
import { getCookie } from 'hono/cookie'

/**
 * A world is one run of the sample service with data of its own. A browser chooses it by the cookie "world", so
 * that every test starts from fresh data and none disturbs another; without the cookie all share one.
 */
export interface World {
  readonly name: string
  /** How the next replies are to go wrong, or what they are to say. */
  readonly orders: Order[]
}

export interface Order {
  /** Base and path it is for, such as "third/exam/exams"; left out: any request. */
  path?: string
  /** How many requests it holds for; 1 when left out, 0 for all. */
  times?: number
  /** Milliseconds to wait before the reply. */
  delay?: number
  /** "drop" ends the connection without a reply. */
  fail?: 'drop'
  /** The reply to send instead of the real one. Fields that are left out are those of a success. */
  reply?: { code?: number; msg?: string; data?: unknown }
}

const worlds = new Map<string, World>()

export function worldOf(context: Context): World {
  const name = getCookie(context, 'world') ?? ''
  let world = worlds.get(name)
  if (!world) worlds.set(name, (world = { name, orders: [] }))
  return world
}

export function resetWorld(world: World): void {
  worlds.delete(world.name)
}

export function takeOrder(world: World, path: string): Order | undefined {
  const order = world.orders.find(given => !given.path || given.path === path)
  if (order?.times === 0 || !order) return order
  order.times = (order.times ?? 1) - 1
  if (order.times === 0) world.orders.splice(world.orders.indexOf(order), 1)
  return order
}

/** State of the sample service: `make` fills it for each new world. */
export function perWorld<T>(make: (world: World) => T): (world: World) => T {
  const states = new WeakMap<World, T>()
  return world => {
    if (!states.has(world)) states.set(world, make(world))
    return states.get(world)!
  }
}
