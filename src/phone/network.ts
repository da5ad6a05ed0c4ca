/** Set while the phone is told to behave as if it had no network. */
let cut = false

export function cutNetwork(off: boolean): void {
  cut = off
  dispatchEvent(new Event(off ? 'offline' : 'online'))
}

export function isOffline(): boolean {
  return cut || !navigator.onLine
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
  /** By default a minute, and longer for files. */
  timeoutMs?: number
  /** Calls the request off. */
  signal?: AbortSignal
}

export interface HttpReply {
  status: number
  text(): Promise<string>
  blob(): Promise<Blob>
}

/** The speed that a slow network reaches at least: at this speed uploading a film takes longer than a minute. */
const slowestBytesPerMs = 50

function defaultTimeoutMs(body: HttpRequest['body']): number {
  const files = body instanceof FormData ? [...body.values()].filter(value => value instanceof Blob) : []
  return files.reduce((time, { size }) => time + Math.ceil(size / slowestBytesPerMs), 60_000)
}

/** Requests under way. They end when the network goes: otherwise they could hang even after it is back. */
const underWay = new Set<AbortController>()
addEventListener('offline', () => underWay.forEach(request => request.abort()))

/**
 * Sends one request. Settles with every reply that arrives whole, whatever its status; without one it throws `NoReply`.
 */
export async function send({ url, timeoutMs, signal, ...request }: HttpRequest): Promise<HttpReply> {
  if (cut || signal?.aborted) throw new NoReply('request:fail')
  const ending = new AbortController()
  signal?.addEventListener('abort', () => ending.abort())
  underWay.add(ending)
  let timedOut = false
  const timer = setTimeout(
    () => {
      timedOut = true
      ending.abort()
    },
    timeoutMs ?? defaultTimeoutMs(request.body),
  )
  try {
    const reply = await fetch(url, { ...request, signal: ending.signal })
    const body = await reply.arrayBuffer() // quicker than a blob, which browsers keep in another process
    const type = reply.headers.get('content-type') ?? ''
    return {
      status: reply.status,
      text: async () => new TextDecoder().decode(body),
      blob: async () => new Blob([body], { type }),
    }
  } catch (error) {
    throw new NoReply(`request:fail ${(error as Error).message}`, timedOut)
  } finally {
    clearTimeout(timer)
    underWay.delete(ending)
  }
}

/**
 * Downloads a file. `arrived` is told the progress in bytes; `total` is 0 if the size is unknown. The download fails when
 * `stop` is aborted, or when nothing has arrived for a minute. `pieces` then hold what had arrived: pass them again to go
 * on from there.
 */
export async function download(
  url: string,
  arrived: (received: number, total: number) => void = () => {},
  stop = new AbortController(),
  pieces: BlobPart[] = [],
): Promise<{ status: number; file: Blob }> {
  let timer = 0
  const waitOn = () => {
    clearTimeout(timer)
    if (cut) stop.abort()
    timer = window.setTimeout(() => stop.abort(), 60_000)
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
    clearTimeout(timer)
  }
}
