import { app } from '.'

export interface Envelope<T> {
  code: number
  data: T
}

interface Options {
  method?: 'GET' | 'POST'
  /** The id of whoever asks; the sample student when left out. */
  as?: number
}

/** Asks the service in a test, by base and path such as "index/exam/exams". */
export async function call<T>(
  path: string,
  fields: object = {},
  { method = 'GET', as = 1001 }: Options = {},
) {
  const isGet = method === 'GET'
  const query = new URLSearchParams(Object.entries(fields).map(([key, value]) => [key, String(value)]))
  const reply = await app.request(`/service/${path}${isGet ? `?${query}` : ''}`, {
    method,
    headers: { WxToken: `${as}-${Number.MAX_SAFE_INTEGER}` },
    body: isGet ? undefined : JSON.stringify(fields),
  })
  return (await reply.json()) as Envelope<T>
}

export const reset = () => void app.request('/service/control/reset', { method: 'POST' })
