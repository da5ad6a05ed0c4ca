import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as phone from '@/phone/device'
import { packages } from '@/phone/outside/packages'
import { overlays } from '@/phone/overlays'
import { getversion, update, type VersionCheckReply } from './version'

const restarted = vi.spyOn(phone, 'restartApp').mockReturnValue()
const openedStore = vi.spyOn(packages, 'openStore').mockReturnValue()

const address = 'http://localhost/package'
/** What the service says, and what lies at the address it names. */
let reply: Partial<VersionCheckReply>
let file: Response
const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>(async url =>
  url.startsWith('http') ? file : new Response(JSON.stringify({ code: 1, msg: '', data: reply })),
)
vi.stubGlobal('fetch', fetched)

beforeEach(() => {
  reply = { update: true, content: '修复若干问题', url: address }
  file = new Response('{ "name": "3.0.7", "code": 3007 }')
})
afterEach(() => {
  localStorage.clear()
  phone.device.platform = 'android'
  Object.assign(overlays, { toast: undefined, loading: undefined, modals: [] })
  vi.clearAllMocks()
})

/** Runs a check to its end and answers the dialog it may show. Tells what the person saw and what happened. */
async function check(manual: 1 | undefined, answer = true) {
  const done = update(manual)
  const asked = await Promise.race([done, vi.waitUntil(() => overlays.modals[0])])
  asked?.answer(answer)
  await done
  const installed = restarted.mock.calls.length > 0
  return {
    dialog: asked && (asked.showCancel ? 'may be put off' : 'must be answered'),
    then: installed ? 'restart' : openedStore.mock.calls.length ? 'store' : 'nothing',
  }
}

test('what a check leads to: asked for or not, by the kind of update, forced or not', async () => {
  const optional = 'may be put off'
  const forced = 'must be answered'
  const table = [
    [undefined, 1, 0, optional, 'store'],
    [undefined, 1, 1, forced, 'restart'],
    [undefined, 2, 0, undefined, 'nothing'],
    [undefined, 2, 1, undefined, 'restart'],
    [1, 1, 0, optional, 'store'],
    [1, 1, 1, forced, 'restart'],
    [1, 2, 0, optional, 'restart'],
    [1, 2, 1, forced, 'restart'],
    [1, 3, 1, undefined, 'nothing'],
  ] as const
  for (const [manual, type, force_type, dialog, then] of table) {
    reply = { ...reply, type, force_type }
    file = new Response('{ "name": "3.0.7", "code": 3007 }')
    expect(await check(manual), `${manual} ${type} ${force_type}`).toEqual({ dialog, then })
    vi.clearAllMocks()
    localStorage.clear()
  }
  reply = { ...reply, type: 2, force_type: 0 }
  expect(await check(1, false)).toEqual({ dialog: optional, then: 'nothing' })
})

test('only a person who asked is told that there is nothing newer', async () => {
  reply = { update: false }
  await update()
  expect(overlays.toast).toBeUndefined()
  await update(1)
  expect(overlays.toast?.text).toBe('当前已是最新版本')
})

test('a forced update restarts the app once, and the next check names the new version', async () => {
  reply = { ...reply, type: 2, force_type: 1 }
  await update()
  expect(await getversion()).toBe('3.0.7')
  file = new Response('{ "name": "3.0.7", "code": 3007 }')
  await update()
  expect(restarted).toHaveBeenCalledTimes(1)
  const requests = fetched.mock.calls.filter(([url]) => url.endsWith('version/index'))
  expect(requests.map(([, { body }]) => JSON.parse(body as string).version_no)).toEqual(['3.0.6', '3.0.7'])
})

test('packages come from known hosts only', async () => {
  for (const url of ['http://example.com/p', 'https://example.com/p', 'javascript:alert(1)', '/package', ''])
    for (const type of [1, 2]) {
      reply = { ...reply, url, type, force_type: 1 }
      expect(await check(undefined)).toMatchObject({ then: 'nothing' })
      expect(fetched.mock.lastCall![0]).toMatch('version/index')
    }
})

test('a full package that does not arrive or cannot be installed says so, and frees the screen', async () => {
  reply = { ...reply, type: 1, force_type: 1 }
  const cases: [Response, string][] = [
    [new Response('not found', { status: 404 }), '更新失败-02'],
    [new Response('{ "name": "3.0.5", "code": 3005 }'), '安装失败-01'],
    [Response.error(), '更新失败-03'],
  ]
  for (const [answer, text] of cases) {
    file = answer
    await check(undefined)
    expect(overlays.toast?.text).toBe(text)
    expect(overlays.loading).toBeUndefined()
  }
  expect(restarted).not.toHaveBeenCalled()
})

test('an iPhone gets its updates from the store', async () => {
  phone.device.platform = 'ios'
  reply = { ...reply, type: 1, force_type: 1 }
  expect(await check(undefined)).toMatchObject({ then: 'store' })
  expect(overlays.toast?.text).toBe('请前往苹果商店下载更新')
})
