import { getCurrentScope, onScopeDispose } from 'vue'

/** An emitter whose events and payloads are a type. */
export class Emitter<Events> {
  /** With `failed`, what one listener throws does not keep the others from hearing. */
  constructor(private readonly failed?: (error: unknown) => void) {}

  #listeners = new Map<keyof Events, Set<(payload: never) => void>>()

  /** Gives back how to stop listening; a component's listeners end with it. */
  on<E extends keyof Events>(event: E, run: (payload: Events[E]) => void): () => void {
    const listeners = this.#listeners.get(event) ?? new Set()
    this.#listeners.set(event, listeners)
    listeners.add(run)
    const stop = () => void listeners.delete(run)
    if (getCurrentScope()) onScopeDispose(stop)
    return stop
  }

  emit<E extends keyof Events>(event: E, ...[payload]: Events[E] extends void ? [] : [Events[E]]): void {
    for (const run of [...(this.#listeners.get(event) ?? [])]) {
      try {
        ;(run as (payload: unknown) => void)(payload)
      } catch (error) {
        if (!this.failed) throw error
        this.failed(error)
      }
    }
  }
}

/** The app's global events with what each carries; areas add theirs. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface GlobalEvents {}

export const events = new Emitter<GlobalEvents>()
