import { Emitter } from '@/phone/events'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from './session'

/** Changes on one page that others have to show. */
interface Changes {
  /** Answers, marks and notes. */
  questions: void
  /** Work was handed in, so the progress of chapters has changed. */
  chapters: void
  /** The progress of a lesson was sent to the service. */
  lessons: void
  /** A missed day of practice was made up for. */
  days: void
  /** The person has got new courses: bought, unlocked or as a present; or has lost one by a refund. */
  courses: void
  /** A checkout was opened: something may be bought without the app being told. */
  checkouts: void
  /** A live class was booked or cancelled, or its recording watched. */
  lives: void
  /** A download was started or cancelled. */
  downloads: void
}

declare module '@/phone/storage' {
  interface StoredValues {
    isCommit: boolean
    payStudy: boolean
    userCode: boolean
  }
}

const news = new Emitter<Changes>()

export type Change = keyof Changes

/** Tells other windows of the browser, too. */
const windows = new BroadcastChannel('changes')
windows.onmessage = ({ data }: MessageEvent<Change>) => news.emit(data)

/** These changes are also marked in storage until a page has shown them. */
const flags = { questions: ['isCommit'], courses: ['payStudy', 'userCode'], checkouts: ['payStudy'] } as const
const isKept = (what: Change): what is keyof typeof flags => what in flags
const setFlags = (what: Change, isNew: boolean) =>
  isKept(what) && flags[what].forEach(flag => storage.set(flag, isNew))

/** Tells all pages that something has changed. */
export function changed(what: Change): void {
  setFlags(what, true)
  news.emit(what)
  windows.postMessage(what)
}

/** Calls `run` at each of these changes, even while other pages cover this one. */
export function onChanged(what: Change[], run: () => void): void {
  for (const change of what) news.on(change, run)
}

/**
 * Calls `run` when the page is seen after a change: once, however many changes there were. A page that has just opened
 * counts as up to date. The returned function tells whether a call is still to come.
 */
export function catchUp(what: Change[], run: () => void): () => boolean {
  const page = usePage()
  /** Not read from the stored flags: another page or window may have reset them. */
  let isBehind = false
  const haveCaughtUp = () => what.forEach(change => setFlags(change, false))
  const check = () => {
    if (!page.onTop || !isBehind) return
    isBehind = false
    haveCaughtUp()
    run()
  }
  haveCaughtUp()
  page.onShow(check)
  onChanged(what, () => {
    isBehind = true
    check()
  })
  return () => isBehind
}

/** Remembers whose content a page shows. Check `change` each time the page is shown. */
export function shownUser() {
  let user = session.user
  return {
    /** Call it when the page loads its content anew. */
    renew(): void {
      user = session.user
    },
    /** Why the page is out of date: somebody else has signed in, or another subject was chosen elsewhere. */
    get change(): 'person' | 'subject' | undefined {
      if (session.user?.id !== user?.id) return 'person'
      return session.user?.basic_type === user?.basic_type ? undefined : 'subject'
    },
  }
}
