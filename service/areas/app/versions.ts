import { Hono } from 'hono'
import type { VersionCheckReply } from '@/store/version'
import { perWorld, post, worldOf } from '../../core'

type Kind = Pick<VersionCheckReply, 'type' | 'force_type'>

/** The new version that the next check finds. The phone frame puts it there. */
const waiting = perWorld<Kind[]>(() => [])

post('index', 'version/index', (call): VersionCheckReply => {
  const newer = call.required('version_no').replace(/\d+$/, last => String(Number(last) + 1))
  const kind = waiting(call.world).pop()
  return {
    update: kind !== undefined,
    ...(kind ?? { type: 1, force_type: 0 }),
    content: `${newer}：答题更流畅，修复若干问题`,
    url: call.address(`packages/${newer}`),
  }
})

export const routes = new Hono()

routes.post('/control/version', async context => {
  waiting(worldOf(context)).splice(0, 1, await context.req.json<Kind>())
  return context.text('ok')
})

/** A package of any version, such as /service/packages/3.0.7, large enough to see it arrive. */
routes.get('/packages/:name{\\d+\\.\\d+\\.\\d+}', context => {
  const name = context.req.param('name')
  const [major = 0, minor = 0, patch = 0] = name.split('.').map(Number)
  const code = major * 1000 + minor * 100 + patch
  return context.body(JSON.stringify({ name, code }).padEnd(2_000_000))
})
