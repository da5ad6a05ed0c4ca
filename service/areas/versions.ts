import { Hono } from 'hono'
import type { VersionCheckReply } from '@/store/version'
import { post } from '../core'

/** Nothing newer, until a test or the phone frame orders another reply. */
post('index', 'version/index', (call): VersionCheckReply => {
  call.required('version_no')
  return { update: false, type: 1, force_type: 0, content: '', url: '' }
})

export const routes = new Hono()

/** A package of any version, such as /service/packages/3.0.7, large enough to see it arrive. */
routes.get('/packages/:name{\\d+\\.\\d+\\.\\d+}', context => {
  const name = context.req.param('name')
  const [major = 0, minor = 0, patch = 0] = name.split('.').map(Number)
  const code = major * 1000 + minor * 100 + patch
  return context.body(JSON.stringify({ name, code }).padEnd(2_000_000))
})
