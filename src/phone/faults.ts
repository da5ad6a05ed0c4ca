import { events } from './events'

declare module './events' {
  interface GlobalEvents {
    /** Something in the app itself has gone wrong. */
    fault: { route: string | undefined; err: string }
  }
}

/** What went wrong, and where in the code: some browsers begin a stack with the message, others don't. */
function describe(error: unknown): string {
  if (!(error instanceof Error)) return String(error)
  const places = error.stack?.split('\n').filter(line => /:\d+:\d+/.test(line)) ?? []
  return [error.message, ...places.slice(0, 8)].join('\n')
}

/** Tells whoever runs the service of a fault that the person got over. */
export function tellFault(error: unknown, route?: string): void {
  events.emit('fault', { route, err: describe(error) })
}
