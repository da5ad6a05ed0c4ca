import { createApp, defineComponent, h, nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import { events } from '../events'
import { overlays } from '../overlays'
import PageStack from './PageStack.vue'
import { currentPage, reLaunch, startPages } from './stack'
import type { Route } from './types'

const route = 'shop/list' as Route
let reply: { name: string } | undefined

const ListPage = defineComponent(() => {
  const fail = async () => {
    throw new Error('no price')
  }
  return () => h('button', { class: 'goods', onClick: fail }, reply!.name)
})

startPages({
  routes: { [route]: { customBar: true } },
  defaultTitle: 'App',
  tabs: [],
  contentOf: async () => ({ component: ListPage }),
  waiting: () => null,
  lookOf: () => ({
    pageClass: '',
    navigationBar: { text: '', background: '' },
    tabBar: { text: '', background: '' },
  }),
})

test('a page that cannot be drawn has a way back and is opened anew; one whose tap fails stays', async () => {
  const faults = vi.fn()
  events.on('fault', faults)
  const screen = document.createElement('div')
  createApp(PageStack).mount(screen)
  reLaunch(route, { id: 7 })
  const find = (selector: string) => vi.waitUntil(() => screen.querySelector<HTMLElement>(selector))

  expect((await find('.page-notice')).textContent).toContain('页面出错了')
  await find('.back-arrow')
  expect(faults).toHaveBeenCalledTimes(1)
  const failed = currentPage()!

  reply = { name: '护士服' }
  ;(await find('.page-notice button')).click()
  const goods = await find('.goods')
  expect([failed.closed, currentPage()!.query, screen.querySelector('.page-notice')]).toEqual([
    true,
    { id: '7' },
    null,
  ])

  goods.click()
  await vi.waitFor(() => expect(overlays.toast?.text).toBe('出错了，请重试'))
  await nextTick()
  expect(screen.contains(goods)).toBe(true)
  expect(faults).toHaveBeenLastCalledWith({ route, err: expect.stringContaining('no price') as string })
})
