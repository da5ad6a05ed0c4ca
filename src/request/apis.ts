import { send } from '@/phone/network'
import { storage } from '@/phone/storage'
import { settings, trustedUrl } from '@/utils/settings'
import { endpoints, type Base, type Endpoint } from './endpoints'
import { request } from './request'
import type { Reply, ReplyEnvelope } from './reply'

declare module '@/phone/storage' {
  interface StoredValues {
    baseUrlOss: unknown
  }
}

export interface RequestOptions {
  /** False doesn't show the message of a refusal; a number shows it for so many ms. */
  showToast?: boolean | number
  /** Also show the message of a success, if need be for so many ms. */
  showToastSuccess?: boolean | number
  /** When the session is over (202), only forget the user; the page repeats its request as a guest. */
  GoLogin202?: boolean
  /** Settle with the whole envelope instead of its data. */
  isAllres?: boolean
  /** The reply has a record whose names are ids, such as answers by their questions. Elsewhere that is a list with gaps. */
  byId?: boolean
  /** How long to wait for the reply; a minute by default. */
  timeoutMs?: number
  /** Without a reply, nothing on the screen changes: no error page, no message. */
  inBackground?: boolean
}

/** Every endpoint by its key, the base addresses, and the switches of the deployment. */
export const api = {
  ...endpoints,
  host: `${settings.apiOrigin}/index/`,
  imHost: `${settings.apiOrigin}/im/`,
  api3: `${settings.apiOrigin}/third/`,
  contractHost: `${settings.contractOrigin}/mobile/`,
  /** 1 for the production service, 0 for the test service. */
  create: settings.create,
  isOpenPush: true,
}

interface Ask {
  <T = unknown>(
    endpoint: Endpoint,
    data: object | undefined,
    options: RequestOptions & { isAllres: true },
  ): Promise<Reply<ReplyEnvelope<T>>>
  <T = unknown>(
    endpoint: `contract/${string}`,
    data?: object,
    options?: RequestOptions,
  ): Promise<Reply<ReplyEnvelope<T>>>
  <T = unknown>(endpoint: Endpoint, data?: object, options?: RequestOptions): Promise<Reply<T>>
}

const askBy = (method: 'GET' | 'POST') =>
  ((endpoint: Endpoint, data: { page?: unknown; limit?: unknown } = {}, options: RequestOptions = {}) => {
    const sent = data.page && !data.limit ? { ...data, limit: 10 } : data
    return request(method, addressOf(endpoint), sent, {
      ...options,
      isContract: endpoint.startsWith('contract/'),
    })
  }) as Ask

/**
 * Asks the service. Test what comes back with `failed(reply)`, always. The contract site gives its whole envelope, as
 * `isAllres` does elsewhere.
 */
export const cm = askBy('GET')

/** Has the service do something, or look up what takes many words. Test what was done with `isDone(reply)`. */
export const post = askBy('POST')

/**
 * For what nobody has asked for, such as an advertisement. A service that refuses it, or doesn't know it any more, says
 * nothing on the screen.
 */
export const quietly: RequestOptions = { showToast: false }

/** The same where somebody waits for it, such as a look before work is handed in. */
export const briefly: RequestOptions = { ...quietly, timeoutMs: 10_000 }

/** Shows the service's message for so many ms, after a success and after a refusal. */
export const telling = (ms: number): RequestOptions => ({ showToast: ms, showToastSuccess: ms })

const baseFields = { index: 'host', im: 'imHost', third: 'api3', contract: 'contractHost' } as const

/** The full address of an endpoint. The remote list may have changed its base. */
export function addressOf(endpoint: Endpoint): string {
  const slash = endpoint.indexOf('/')
  const base = endpoint.slice(0, slash) as Base
  if (base !== 'contract') useRemoteOrigin()
  return api[baseFields[base]] + endpoint.slice(slash + 1)
}

/** A remote list of more than one origin replaces the built-in index and messaging bases by its first. */
function useRemoteOrigin(): void {
  const list = storage.get('baseUrlOss')
  if (!Array.isArray(list) || list.length < 2) return
  const first = String(list[0])
  // Anything else, such as a captive portal's page, would cut the app off or take its tokens in the clear.
  if (trustedUrl(first)?.origin !== first) return
  api.host = `${first}/index/`
  api.imHost = `${first}/im/`
}

/** Loads the remote list of origins, for later requests and the next start. */
export async function fetchBaseUrls(): Promise<void> {
  try {
    const reply = await send({ url: settings.baseListUrl })
    if (reply.status !== 200) return storage.remove('baseUrlOss')
    const text = await reply.text()
    storage.set('baseUrlOss', readList(text))
  } catch {
    // no reply: the list of an earlier start stays
  }
}

function readList(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
