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

interface HttpRequest {
  method?: string
  url: string
  headers?: Record<string, string>
  body?: string | FormData
  /** So long, in ms, it waits for the reply: a minute at least, unless told otherwise. */
  patience?: number
}

export interface HttpReply {
  status: number
  text(): Promise<string>
  blob(): Promise<Blob>
}

/** So many bytes get away in a millisecond at least: a film takes longer than a minute in a slow network. */
const slowest = 50

function timeFor(body: HttpRequest['body']): number {
  const files = body instanceof FormData ? [...body.values()].filter(value => value instanceof Blob) : []
  return files.reduce((time, { size }) => time + Math.ceil(size / slowest), 60_000)
}

/** They end when the network goes: one that hangs would hold up whatever waits for it, also when the network is back. */
const underWay = new Set<AbortController>()
addEventListener('offline', () => underWay.forEach(request => request.abort()))

/**
 * Sends one request and waits at most a minute, and as long as its files need. Every reply that arrives whole counts,
 * whatever its status.
 */
export async function send({ url, patience, ...request }: HttpRequest): Promise<HttpReply> {
  if (cut) throw new NoReply('request:fail')
  const ending = new AbortController()
  underWay.add(ending)
  let timedOut = false
  const timer = setTimeout(
    () => {
      timedOut = true
      ending.abort()
    },
    patience ?? timeFor(request.body),
  )
  try {
    const reply = await fetch(url, { ...request, signal: ending.signal })
    const body = await reply.blob()
    return { status: reply.status, text: () => body.text(), blob: async () => body }
  } catch (error) {
    throw new NoReply(`request:fail ${(error as Error).message}`, timedOut)
  } finally {
    clearTimeout(timer)
    underWay.delete(ending)
  }
}

/**
 * Fetches a file, or the rest of it when `pieces` hold its beginning, and tells how much of it is there; `total` is 0
 * when nobody knows its size. It ends when `stop` does, or when nothing has arrived for a minute: `pieces` hold what had.
 */
export async function download(
  url: string,
  arrived: (received: number, total: number) => void = () => {},
  stop = new AbortController(),
  pieces: BlobPart[] = [],
): Promise<{ status: number; file: Blob }> {
  let patience = 0
  const waitOn = () => {
    clearTimeout(patience)
    if (cut) stop.abort()
    patience = window.setTimeout(() => stop.abort(), 60_000)
  }
  try {
    waitOn()
    let received = new Blob(pieces).size
    const headers: HeadersInit = received ? { Range: `bytes=${received}-` } : {}
    const reply = await fetch(url, { headers, signal: stop.signal })
    if (reply.status >= 400) return { status: reply.status, file: await reply.blob() }
    if (reply.status !== 206) received = pieces.length = 0 // the whole file, from its beginning
    const rest = Number(reply.headers.get('content-length'))
    const total = rest && received + rest
    arrived(received, total)
    const reader = reply.body!.getReader()
    for (let next = await reader.read(); !next.done; next = await reader.read()) {
      waitOn()
      pieces.push(next.value)
      arrived((received += next.value.length), total)
    }
    return { status: reply.status, file: new Blob(pieces, { type: reply.headers.get('content-type') ?? '' }) }
  } finally {
    clearTimeout(patience)
  }
}
