/** Set while the phone is told to behave as if it had no network. */
let cut = false

export function cutNetwork(off: boolean): void {
  cut = off
  dispatchEvent(new Event(off ? 'offline' : 'online'))
}

export function isOffline(): boolean {
  return cut || !navigator.onLine
}

/** "none", or some other word for a connection. */
export async function networkType(): Promise<string> {
  return isOffline() ? 'none' : 'wifi'
}

/** A request that got no reply. */
export class NoReply extends Error {
  constructor(
    message: string,
    readonly timedOut = false,
  ) {
    super(message)
  }
}

export interface HttpRequest {
  method?: string
  url: string
  headers?: Record<string, string>
  body?: string | FormData
}

export interface HttpReply {
  status: number
  text(): Promise<string>
  blob(): Promise<Blob>
}

/** Sends one request and waits at most a minute. Every reply counts, whatever its status. */
export async function send({ url, ...request }: HttpRequest): Promise<HttpReply> {
  if (cut) throw new NoReply('request:fail')
  try {
    const reply = await fetch(url, { ...request, signal: AbortSignal.timeout(60_000) })
    if (cut) throw new NoReply('request:fail')
    return reply
  } catch (error) {
    if (error instanceof NoReply) throw error
    const timedOut = error instanceof DOMException && error.name === 'TimeoutError'
    throw new NoReply(`request:fail ${(error as Error).message}`, timedOut)
  }
}
