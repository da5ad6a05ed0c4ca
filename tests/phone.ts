import { test as base, expect, type Locator, type Page, type Route } from '@playwright/test'
import type { Desk } from '../src/phone/desk'
import type { Order } from '../service/core/world'

const numbers = {
  student: '13800000001',
  newcomer: '13800000002',
  teacher: '13800000003',
  muchToRepeat: '13800000004',
}

/** What the service is asked at a path. */
const at = (path: string) => new RegExp(`/service/${path}(\\?|$)`)

/**
 * To the app, the taps of a journey lie as far apart as a person's, and the halves of a double click as close together,
 * however fast or slow the machine is.
 */
function tapLikeAPerson(): void {
  let at = 0
  const isSecondHalf = ({ pointerType, detail }: PointerEvent) => pointerType === 'mouse' && detail === 2
  const setTime = (event: PointerEvent) => {
    at = isSecondHalf(event) ? at + 100 : Math.max(at + 1000, event.timeStamp)
    Object.defineProperty(event, 'timeStamp', { value: at })
  }
  addEventListener('click', setTime, { capture: true })
}

/** A phone with the app on it, and a sample service of its own. */
export class Phone {
  constructor(readonly page: Page) {}

  /** Starts the app, by default past the advertisement and on the home tab. */
  async start({ as, device = 'android', adverts = false, link = '' }: Start = {}): Promise<void> {
    if (as) await this.signIn(as)
    const none = { data: { list: [], time: 0 } }
    if (!adverts) await this.order({ path: 'index/advertisement/index', times: 0, reply: none })
    await this.page.goto(`/?device=${device}${link && `#${link}`}`)
    if (!adverts && !link) await expect(this.screen('pages/tabbar/index')).toBeVisible()
  }

  /** The phone closes the app, and the person opens it again. What they do before it is home would be lost. */
  async restart(): Promise<void> {
    const started = this.page.waitForEvent('load')
    await this.do('restart')
    await started
    await expect(this.screen('pages/tabbar/index')).toBeVisible()
  }

  /** Presses the back key, and waits until another press would count. */
  async goBack(): Promise<void> {
    await this.page.goBack()
    await this.page.waitForFunction(() => window.phone?.hearsBack() ?? true)
  }

  /** A second phone, at the same service. */
  async another(): Promise<Phone> {
    const here = this.page.context()
    const context = await here.browser()!.newContext()
    await context.addInitScript(tapLikeAPerson)
    await context.addCookies(await here.cookies())
    return new Phone(await context.newPage())
  }

  /** Signs in without the login page, as if it had happened on an earlier day. */
  async signIn(as: keyof typeof numbers): Promise<void> {
    const reply = await this.page.request.post('/service/index/authorize/mobile_v2', {
      data: { mobile: numbers[as], password: '123456' },
    })
    const { data } = (await reply.json()) as { data: { info: unknown } }
    await this.page.addInitScript(user => {
      if (sessionStorage.getItem('signedIn')) return
      sessionStorage.setItem('signedIn', 'yes')
      localStorage.setItem('user', JSON.stringify(user))
    }, data.info)
  }

  /** Signs in on the login page, which has just opened. */
  async fillSignIn(as: keyof typeof numbers): Promise<void> {
    const login = this.screen('pages/login/login')
    await login.getByRole('checkbox').click()
    await login.getByPlaceholder('请输入手机号').fill(numbers[as])
    await login.getByPlaceholder('请输入密码').fill('123456')
    await login.getByText('立即登录').click()
  }

  /** Has the sample service fail, delay, lose or change one of its next replies. */
  async order(order: Order): Promise<void> {
    await this.page.request.post('/service/control/order', { data: order })
  }

  /** The service does what it is asked next at this path, and its reply never arrives. */
  async loseReply(path: string): Promise<void> {
    const lose = async (route: Route) => {
      await route.fetch()
      await route.abort()
    }
    await this.page.route(`**/${path}`, lose, { times: 1 })
  }

  /**
   * Holds back the reply to the next request at this path. Call what this gives back to let it arrive: it waits until
   * the page has shown it. The service has done its part by then; with `isHeard` false the request is held back, too.
   */
  async hold(path: string, { isHeard = true } = {}): Promise<() => Promise<void>> {
    const keep = async (route: Route) => ({ route, response: isHeard ? await route.fetch() : undefined })
    let take!: (reply: ReturnType<typeof keep>) => void
    const kept = new Promise<Awaited<ReturnType<typeof keep>>>(done => (take = done))
    await this.page.route(at(path), route => take(keep(route)), { times: 1 })
    await this.page.route('/none', () => {}) // when no route is left, Playwright lets go of all that is held
    return async () => {
      const { route, response } = await kept
      await (response ? route.fulfill({ response }) : route.continue())
      await (await route.request().response())?.finished()
      await this.drawn()
    }
  }

  /**
   * Waits for the next reply of an endpoint, until the page has had the time to show it. Call it before the tap that
   * asks, and wait for what it gives back after it.
   */
  async replied(path: string): Promise<void> {
    const reply = await this.page.waitForResponse(at(path))
    await reply.finished()
    await this.drawn()
  }

  /** Waits until the page has done what it is at, and has drawn it. */
  async drawn(): Promise<void> {
    const frame = () => new Promise(done => requestAnimationFrame(() => setTimeout(done)))
    for (let frames = 0; frames < 3; frames++) await this.page.evaluate(frame)
  }

  /** Call it before the next tap on an arrow that turns questions: a quicker one would be dropped. */
  async liftFinger(): Promise<void> {
    await this.page.waitForTimeout(320)
  }

  /** Keeps a finger near a film: while it plays, its controls go by themselves. */
  async keepControls(film: Locator): Promise<void> {
    const touch = (video: Element) => {
      const at = { clientX: 200, clientY: 200 }
      setInterval(() => video.dispatchEvent(new PointerEvent('pointerdown', at)), 500)
    }
    await film.evaluate(touch)
  }

  /** Somebody buys a course, as if on another phone. */
  async buyElsewhere(as: keyof typeof numbers, id: number): Promise<void> {
    await this.page.request.post('/service/control/own', {
      data: { mobile: numbers[as], kind: 'course', id },
    })
  }

  /** Whoever is signed in does something on another phone, which tells the service so. */
  async doElsewhere(path: string, data: object): Promise<void> {
    const { token } = (await this.stored('user')) as { token: string }
    await this.page.request.post(`/service/index/${path}`, { data, headers: { WxToken: token } })
  }

  /** The page of a route, when it is the one that can be seen. */
  screen(route: string): Locator {
    return this.page.locator(`.page[data-route="${route}"][data-top]`)
  }

  /** Answers a question over the screen with its main button. */
  async confirm(): Promise<void> {
    await this.page.locator('.modal-confirm').tap()
  }

  /** Waits until the app has said this in a short text over the screen. On a busy machine it may have gone again. */
  async says(text: string): Promise<void> {
    await this.page.waitForFunction(text => window.phone?.hasSaid(text), text, { timeout: 90_000 })
  }

  /** What a person does to the phone itself: send the app to the background, cut the network, open a link. */
  async do<K extends keyof Desk>(what: K, ...args: Parameters<Desk[K]>): Promise<void> {
    await this.page.waitForFunction(() => window.phone)
    await this.page.evaluate(
      ([name, given]) => (window.phone![name] as (...args: unknown[]) => unknown)(...given) && undefined,
      [what, args] as const,
    )
  }

  /** Opens a page by a link, in place of the one on top, which may be the same page with another query. */
  async open(target: string): Promise<void> {
    await this.page.locator('.page[data-top]').evaluate(page => {
      document.querySelector('[data-left]')?.removeAttribute('data-left')
      page.setAttribute('data-left', '')
    })
    await this.do('openLink', `quillon://${target}`)
    await this.page.waitForFunction(() => !document.querySelector('[data-left][data-top]'))
    await expect(this.screen(target.split('?')[0]!)).toBeVisible()
  }

  /** Answers the picture picker that `open` brings up with so many pictures of one blue dot. */
  async choosePictures(count: number, open: () => Promise<void>): Promise<void> {
    const dot =
      'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mOI6/7/HwAFjgLVG65vLwAAAABJRU5ErkJggg=='
    const picture = { name: 'dot.png', mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') }
    const [chooser] = await Promise.all([this.page.waitForEvent('filechooser'), open()])
    await chooser.setFiles(Array.from({ length: count }, () => picture))
  }

  /** What the page on top was opened with. */
  query(): Promise<unknown> {
    return this.page.evaluate(() => window.phone!.query())
  }

  stored(key: string): Promise<unknown> {
    return this.page.evaluate(name => JSON.parse(localStorage.getItem(name) ?? 'null') as unknown, key)
  }
}

interface Start {
  as?: keyof typeof numbers
  device?: 'android' | 'ios' | 'pad'
  /** Leave the start advertisement in. */
  adverts?: boolean
  /** A launch link that brings the app up. */
  link?: string
}

/** An option of a question. Those of a multiple choice can be ticked. */
export const choice = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('radio', { name }).or(within.getByRole('checkbox', { name }))

export const test = base.extend<{ phone: Phone }>({
  async phone({ context, page, baseURL }, use, info) {
    await context.addInitScript(tapLikeAPerson)
    // The service writes to each journey in one of its ways, or to all as SPEAKS says.
    const { SPEAKS } = process.env
    const world = SPEAKS ? `${SPEAKS}.${info.testId}` : info.testId
    await context.addCookies([{ name: 'world', value: world, url: baseURL! }])
    const started = await page.request.post('/service/control/reset') // one that still runs remembers the last time
    const way = await started.text()
    await info.attach('how the service wrote', { body: `SPEAKS=${way}` })
    expect(way, 'a way that the service knows').toBe(SPEAKS ?? way)
    const missing = new Set<string>()
    page.on('response', reply => {
      if (reply.status() === 404 && reply.url().includes('/static/')) missing.add(reply.url())
    })
    await use(new Phone(page))
    expect([...missing], 'pictures that nobody has drawn').toEqual([])
  },
})

export { expect }
