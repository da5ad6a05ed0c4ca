import { Emitter } from '@/phone/events'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from './session'

/** What is changed on one page and shown on others. */
interface Changes {
  /** Answers, marks and notes. */
  questions: void
  /** Work was handed in: chapters are further on. */
  chapters: void
  /** The service has heard how far a lesson was watched. */
  lessons: void
  /** A missed day of practice was made up for. */
  days: void
  /** Courses were bought, or got or unlocked in another way. */
  courses: void
  /** Somebody is about to buy something: it may be theirs soon, also when the app hears nothing of it. */
  checkouts: void
  /** A live class was booked, or given back, or its recording watched. */
  lives: void
  /** A film was asked for, to be kept on the phone, or not after all. */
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

/** Other windows of the browser show the same person's courses. */
const windows = new BroadcastChannel('changes')
windows.onmessage = ({ data }: MessageEvent<Change>) => news.emit(data)

/** Storage says of these, too, that no page has caught up with them yet. */
const flags = { questions: ['isCommit'], courses: ['payStudy', 'userCode'], checkouts: ['payStudy'] } as const
type Kept = keyof typeof flags
const setFlags = (what: Kept, isNew: boolean) => flags[what].forEach(flag => storage.set(flag, isNew))

/** Says that something has changed, for whatever page shows it. */
export function changed(what: Change): void {
  if (what in flags) setFlags(what as Kept, true)
  news.emit(what)
  windows.postMessage(what)
}

/** Runs `run` at each of these changes, also while other pages lie over this one. */
export function onChanged(what: Change[], run: () => void): void {
  for (const change of what) news.on(change, run)
}

/**
 * Runs `run` once the page is seen after a change, however much has changed meanwhile. A page that opens is up to date.
 * What it gives back tells whether there is something to catch up with.
 */
export function catchUp(what: Kept[], run: () => void): () => boolean {
  const page = usePage()
  /** The stored flags can't tell: another page, or another window, may have caught up already. */
  let isBehind = false
  const haveCaughtUp = () => what.forEach(kept => setFlags(kept, false))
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

/** Whose content a page shows. It asks on each show whether that has changed. */
export function shownUser() {
  let user = session.user
  return {
    /** The page is being filled anew. */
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
