import { expect, test, vi } from 'vitest'
import { hasNewerBuild } from './newerBuild'

test('only the start file of another build tells of a newer one', async () => {
  const start = (build: string) =>
    `<script type="module" crossorigin src="/assets/index-${build}.js"></script>`
  const running = document.createElement('script')
  running.setAttribute('src', '/assets/index-a1.js')
  running.type = 'text/plain' // it is not to be run here
  document.body.append(running)
  const fetched = vi.fn()
  vi.stubGlobal('fetch', fetched)
  const cases = { [start('a1')]: false, [start('B_2')]: true, '<h1>请登录无线网络</h1>': false }
  for (const [page, isNewer] of Object.entries(cases)) {
    fetched.mockResolvedValueOnce(new Response(page))
    expect(await hasNewerBuild(), page).toBe(isNewer)
  }
  fetched.mockRejectedValueOnce(new TypeError('no network'))
  expect(await hasNewerBuild()).toBe(false)
})
