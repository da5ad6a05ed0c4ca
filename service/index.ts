import { zlibSync } from 'fflate'
import { Hono, type Context } from 'hono'
import { decoded } from '@/utils/url'
import { Call, Done, findEndpoint, Refuse } from './core/endpoint'
import { wayIn, written } from './core/ways'
import { resetWorld, takeOrder, worldOf, type Order } from './core/world'

/** A reply that never comes: the server ends the connection. */
export const dropped = new Response(null, { status: 204 })

export const app = new Hono().basePath('/service')

// Each area brings its endpoints; `routes` of an area are for what is no endpoint, such as a stream.
const areas = import.meta.glob<{ routes?: Hono }>(['./areas/**/*.ts', '!**/*.test.ts'], { eager: true })
for (const { routes } of Object.values(areas)) if (routes) app.route('/', routes)

/** Tests and the phone frame tell the service here how its next replies are to be. */
app.post('/control/order', async context => {
  worldOf(context).orders.push(await context.req.json<Order>())
  return context.text('ok')
})
/** Answers how the service writes from now on. */
app.post('/control/reset', context => {
  const world = worldOf(context)
  resetWorld(world)
  return context.text(wayIn(world))
})

/** The list of origins that may replace the built-in one. The app leaves a single entry unused. */
app.get('/urls/urlsWorkMan.json', context => context.json([new URL('/service', context.req.url).href]))

/** Requests that got no reply. Browsers send such a request once more by themselves, at once, and must not get through. */
const unanswered = new Set<string>()

app.all('*', async context => {
  const path = decoded(new URL(context.req.url).pathname).replace('/service/', '')
  const world = worldOf(context)
  // The moment it was sent tells one request from another; an upload has the boundary of its parts instead.
  const mark = context.req.header('currentTime') ?? context.req.header('content-type')?.split('boundary=')[1]
  const request = `${world.name} ${path} ${mark}`
  if (unanswered.has(request)) return dropped
  const order = takeOrder(world, path)
  if (order?.delay) await new Promise(done => setTimeout(done, order.delay))
  if (order?.fail === 'drop') {
    unanswered.add(request)
    // A person who tries again gets through, also where only the time tells the requests apart.
    setTimeout(() => unanswered.delete(request), mark ? 60_000 : 500)
    return dropped
  }

  const endpoint = findEndpoint(context.req.method, path)
  const envelope = order?.reply
    ? { code: 1, msg: 'success', data: null, ...order.reply }
    : await answer(context, path, endpoint?.handle)
  envelope.data = written(envelope.data, world, path)
  // Some replies always come compressed, others when they are asked for so.
  if (!endpoint?.compressed && context.req.query('compress') !== '1') return context.json(envelope)
  const bytes = zlibSync(new TextEncoder().encode(JSON.stringify(envelope)))
  return context.text(Buffer.from(bytes).toString('base64'))
})

async function answer(context: Context, path: string, handle?: (call: Call) => unknown) {
  if (!handle) return { code: 0, msg: `接口不存在：${context.req.method} ${path}`, data: null }
  try {
    const result = await handle(await readCall(context))
    if (result instanceof Done)
      return { ...result.beside, code: 1, msg: result.message, data: result.data ?? null }
    return { code: 1, msg: 'success', data: result ?? null }
  } catch (error) {
    if (error instanceof Refuse) return { code: error.code, msg: error.message, data: error.data }
    console.error(`${path}:`, error)
    return { code: 0, msg: '系统繁忙，请稍后再试', data: null }
  }
}

async function readCall(context: Context): Promise<Call> {
  const { req } = context
  const token = req.header('WxToken') || req.header('Authorization') || undefined
  const world = worldOf(context)
  if (req.method === 'GET') return new Call(world, req.query(), token, req.raw.headers)
  if (req.header('content-type')?.startsWith('multipart/')) {
    const { file, ...fields } = await req.parseBody()
    return new Call(world, fields, token, req.raw.headers, file instanceof File ? file : undefined)
  }
  const body: unknown = await req.json().catch(() => null)
  if (typeof body !== 'object' || body === null) throw new Refuse('参数错误')
  return new Call(world, body as Record<string, unknown>, token, req.raw.headers)
}
