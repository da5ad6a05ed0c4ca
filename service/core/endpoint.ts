import type { World } from './world'

/** The service's base addresses, and "messaging" for the messaging client. */
export type Base = 'index' | 'im' | 'third' | 'contract/mobile' | 'messaging' | 'payment'

/** One request, as an endpoint sees it. */
export class Call {
  constructor(
    readonly world: World,
    /** The fields of the query or the body. They can hold anything: read them with the functions below. */
    readonly fields: Readonly<Record<string, unknown>>,
    readonly token: string | undefined,
    readonly headers: Headers,
    readonly file?: File,
  ) {}

  /** The full address of something on this service, such as a picture, for the host that the caller has used. */
  address(path: string): string {
    return `http://${this.headers.get('host')}/service/${path}`
  }

  /** A field as text, "" when it was not sent. */
  text(name: string): string {
    const value = this.fields[name]
    return value === undefined || value === null || typeof value === 'object' ? '' : String(value)
  }

  /** A field as a number, or `fallback` when it is missing or no number. */
  number(name: string, fallback = 0): number {
    const text = this.text(name)
    return text === '' || Number.isNaN(Number(text)) ? fallback : Number(text)
  }

  /** A field that the endpoint cannot do without. */
  required(name: string): string {
    const text = this.text(name)
    if (text === '') throw new Refuse(`参数错误：${name}`)
    return text
  }

  /** A field that holds a list; an empty one when it holds anything else. */
  list<T = unknown>(name: string): T[] {
    const value = this.fields[name]
    if (Array.isArray(value)) return value as T[]
    try {
      const parsed: unknown = JSON.parse(this.text(name))
      return Array.isArray(parsed) ? (parsed as T[]) : []
    } catch {
      return []
    }
  }
}

/** Thrown by an endpoint to answer with another code than 1. */
export class Refuse extends Error {
  constructor(
    message: string,
    readonly code = 0,
    readonly data: unknown = null,
  ) {
    super(message)
  }
}

/** A success with a message of its own. */
export class Done {
  constructor(
    readonly message: string,
    readonly data: unknown = null,
    /** Further fields of the envelope. */
    readonly beside: object = {},
  ) {}
}

type Handler = (call: Call) => unknown

interface Endpoint {
  handle: Handler
  /** Sends the reply in the compressed form. */
  compressed: boolean
}

const endpoints = new Map<string, Endpoint>()

/** What an endpoint returns is the `data` of a successful reply. */
export function get(base: Base, path: string, handle: Handler, { compressed = false } = {}): void {
  endpoints.set(`GET ${base}/${path}`, { handle, compressed })
}

export function post(base: Base, path: string, handle: Handler): void {
  endpoints.set(`POST ${base}/${path}`, { handle, compressed: false })
}

export function findEndpoint(method: string, path: string): Endpoint | undefined {
  return endpoints.get(`${method} ${path}`)
}

/** One page of a list, by the fields `page` and `limit` that lists are asked with. */
export function paged<T>(
  call: Call,
  rows: readonly T[],
  usualLimit = 10,
): { rows: T[]; more: 0 | 1; total_page: number } {
  const limit = Math.max(1, call.number('limit', usualLimit))
  const page = Math.max(1, call.number('page', 1))
  return {
    rows: rows.slice((page - 1) * limit, page * limit),
    more: page * limit < rows.length ? 1 : 0,
    total_page: Math.ceil(rows.length / limit),
  }
}
