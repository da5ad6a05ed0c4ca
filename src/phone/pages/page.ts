import {
  computed,
  getCurrentScope,
  inject,
  onScopeDispose,
  ref,
  shallowReactive,
  shallowRef,
  type InjectionKey,
  type Ref,
} from 'vue'
import { Emitter } from '../events'
import { tellFault } from '../faults'
import { dropQuestions } from '../overlays'
import type { PageContent, PageStyle, Query, Route } from './types'

interface PageEvents {
  show: void
  return: void
  hide: void
  cover: void
  unload: void
  pullDownRefresh: void
  reachBottom: void
  barButton: void
  /** How far the page is scrolled, in px. */
  scroll: number
}

/** The one that asked to leave: the page itself, or the person by the phone's back key, a gesture or the bar's arrow. */
export type BackFrom = 'page' | 'person'

let pagesMade = 0

export class Page {
  readonly id = ++pagesMade
  readonly title = ref('')
  /** The person has pulled the page down, and no reply has come since. */
  readonly refreshing = ref(false)
  readonly content = shallowRef<PageContent>()
  /** The page's code could not be fetched. */
  readonly missing = ref(false)
  /** The page has thrown something, and cannot be shown as it is. */
  readonly broken = ref(false)
  /** The page still slides over the one beneath. */
  readonly arriving = ref(false)
  /** True while something of the page fills the screen: the page has no bar then. */
  readonly filled = ref(false)
  /** False while the back gesture does nothing here. */
  swipeBack = true
  /** How to close each popup that stands open on the page, the newest last: a person's way back closes it first. */
  readonly popups = shallowReactive(new Set<() => void>())
  /** What the page is waiting for after a tap: `WorkSign` shows it. */
  readonly work = shallowReactive(new Set<{ title: string }>())
  /**
   * Without a network every page is closed and the error page opens. A page that holds work, such as an exam, a film or a
   * chat, sets this to prevent it; typing sets it by itself.
   */
  staysOffline = false
  /** What the person has chosen or typed here. It joins the query when the page opens anew after a sign-in. */
  readonly choices: Record<string, string> = {}
  /** The element that scrolls the page. */
  scroller: HTMLElement | null = null

  #onTop = false
  #seen = shallowRef(false)
  #mounted = false
  #wasSeen = false
  #closed = shallowRef(false)
  #events = new Emitter<PageEvents>(error => tellFault(error, this.route))
  #backGuards = new Set<(from: BackFrom) => boolean>()
  #timers = new Set<number>()

  constructor(
    readonly route: Route,
    readonly style: PageStyle,
    readonly query: Query,
    private readonly leave: () => void,
  ) {}

  onShow = (run: () => void) => this.#events.on('show', run)
  /** Runs `run` when the person comes back to the page; what it opens with, it loads by itself. */
  onReturn = (run: () => void) => this.#events.on('return', run)
  /** Runs `run` when the person no longer sees the page: because of another page, or of another app. */
  onHide = (run: () => void) => this.#events.on('hide', run)
  /** Runs `run` when another page covers this one, or takes its place. */
  onCover = (run: () => void) => this.#events.on('cover', run)
  onUnload = (run: () => void) => this.#events.on('unload', run)
  /** Runs `run` when the page is pulled down. The sign of it ends with the next reply, or with `stopRefresh`. */
  onPullDownRefresh = (run: () => void) => this.#events.on('pullDownRefresh', run)
  onReachBottom = (run: () => void) => this.#events.on('reachBottom', run)
  onBarButton = (run: () => void) => this.#events.on('barButton', run)
  onScroll = (run: (top: number) => void) => this.#events.on('scroll', run)

  /**
   * What the person chooses or types here, and what is no form's: if they have to sign in meanwhile, they find it again.
   * Until they touch it, it is what `usual` gives.
   */
  choice(name: string, usual = () => ''): Ref<string> {
    const chosen = ref(this.query[name])
    return computed({
      get: () => chosen.value ?? usual(),
      set: text => (chosen.value = this.choices[name] = text),
    })
  }

  /** The same for what is on or off. */
  switchedOn(name: string, usually = false): Ref<boolean> {
    const state = this.choice(name, () => (usually ? 'on' : 'off'))
    return computed({ get: () => state.value === 'on', set: on => (state.value = on ? 'on' : 'off') })
  }

  /** `guard` answers true to keep the page open, for example to ask first. */
  onBackPress(guard: (from: BackFrom) => boolean): void {
    this.#backGuards.add(guard)
    if (getCurrentScope()) onScopeDispose(() => this.#backGuards.delete(guard))
  }

  /** Whether the page is the one on top. After waiting for anything, ask this before navigating. */
  get onTop(): boolean {
    return this.#onTop
  }

  /** Whether the person has the page before them: it is on top, and they have not changed to another app. */
  get seen(): boolean {
    return this.#seen.value
  }

  get closed(): boolean {
    return this.#closed.value
  }

  /**
   * Ends when the person has the page before them, after `ms` at the earliest: at once, or when they are back; never, if the
   * page is closed before. Wait for it before asking, telling or opening something that only this page is about.
   */
  async untilSeen(ms?: number): Promise<void> {
    if (ms !== undefined) await new Promise<void>(over => this.later(ms, over))
    // What else runs when the page is shown may lead to another one at once.
    while (!this.seen) await this.#nextShow()
  }

  #nextShow(): Promise<void> {
    return new Promise(shown => {
      const stop = this.onShow(() => {
        stop()
        shown()
      })
    })
  }

  /** Runs `run` after `ms`, unless the page is closed before. Gives back how to call it off. */
  later(ms: number, run: () => void): () => void {
    if (this.#closed.value) return () => {}
    const timer = window.setTimeout(() => {
      this.#timers.delete(timer)
      run()
    }, ms)
    return this.#untilClosed(timer)
  }

  /** Runs `run` every `ms` until the page is closed. What counts time takes it from the clock at each tick. */
  every(ms: number, run: () => void): () => void {
    if (this.#closed.value) return () => {}
    return this.#untilClosed(window.setInterval(run, ms))
  }

  /** Both kinds of timers are ended alike. */
  #untilClosed(timer: number): () => void {
    this.#timers.add(timer)
    return () => {
      clearTimeout(timer)
      this.#timers.delete(timer)
    }
  }

  /**
   * Goes back one page after `ms`, or when the person comes back from another page that has covered this one by then. What it
   * asks meanwhile goes with it.
   */
  leaveLater(ms: number): void {
    void this.untilSeen(ms).then(() => {
      dropQuestions()
      this.leave()
    })
  }

  scrollTo(top: number, behavior: ScrollBehavior = 'auto'): void {
    this.scroller?.scrollTo({ top, behavior })
  }

  stopRefresh(): void {
    this.refreshing.value = false
  }

  // What follows is for the page stack.

  readonly emit = this.#events.emit.bind(this.#events)

  place(onTop: boolean, foreground: boolean): void {
    const seen = onTop && foreground
    const changed = seen !== this.seen
    const isCovered = this.#onTop && !onTop
    this.#onTop = onTop
    this.#seen.value = seen
    if (changed && this.#mounted) {
      if (seen) this.#show()
      else this.emit('hide')
    }
    if (isCovered) this.emit('cover')
  }

  setMounted(): void {
    this.#mounted = true
    if (this.seen) this.#show()
  }

  #show(): void {
    const isReturn = this.#wasSeen
    this.#wasSeen = true
    this.emit('show')
    if (isReturn) this.emit('return')
  }

  refusesBack(from: BackFrom): boolean {
    const closePopup = from === 'person' && [...this.popups].at(-1)
    if (closePopup) {
      closePopup()
      return true
    }
    return [...this.#backGuards].some(guard => guard(from))
  }

  close(): void {
    if (this.#closed.value) return
    this.#onTop = false
    this.emit('unload')
    this.#closed.value = true
    for (const timer of this.#timers) clearTimeout(timer)
    this.#timers.clear()
    this.#backGuards.clear()
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that a component stands on. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage() works only inside a page')
  return page
}
