import { beforeEach, expect, test } from 'vitest'
import type { QuestionItem, SentAnswer } from '@/areas/question'
import { failed } from '@/request'
import { session } from '@/store/session'
import { resumeAt } from './keeperOf'
import { answersIn, type ProgressCopy } from './versions'
import { unfinishedWork } from './unfinishedWork'

const answer = (word: string) => ({ answer: word.charAt(0), exam_id: Number(word.slice(1)) })
const words = (answers: readonly { answer: string; exam_id: unknown }[]) =>
  answers.map(({ answer, exam_id }) => `${answer}${exam_id}`).join(' ')

type Request = 'read' | 'write' | 'remove' | 'hand in'
/** The request gets lost, or only its reply; or it waits until the test lets it go. */
type Fate = 'lost' | 'always lost' | 'unheard' | Promise<void>

/** The service doesn't tell what was handed in. */
const untold = '?'

/** A service that keeps a copy for one person, and does to the next request of a kind as `fates` say. */
const service = {
  copy: {} as ProgressCopy,
  /** What was handed in, on any phone. */
  done: '',
  log: [] as string[],
  fates: {} as Partial<Record<Request, Fate>>,

  async reply<Answer>(request: Request, act: () => Answer, what = ''): Promise<Answer | undefined> {
    this.log.push(`${request} ${what}`.trim())
    const fate = this.fates[request]
    if (fate !== 'always lost') delete this.fates[request]
    if (fate === 'lost' || fate === 'always lost') return undefined
    await fate
    const answer = act()
    return fate === 'unheard' ? undefined : answer
  },

  holds(request: Request): () => void {
    let release!: () => void
    this.fates[request] = new Promise(resolve => (release = resolve))
    return release
  },

  /** What it was asked for since the last time. */
  asked(): string[] {
    return this.log.splice(0)
  },

  handIn(answers: readonly { answer: string; exam_id: unknown }[]) {
    return this.reply('hand in', () => ({ id: 1 }), words(answers))
  },
}

/** Somebody opens the chapter. */
function visit(userId = 7) {
  const work = unfinishedWork(userId, 'examination', 12, {
    read: () => service.reply('read', () => ({ lists: { ...service.copy } })),
    secondsIn: ({ exam_time = 0 }) => Number(exam_time),
    write(exams: SentAnswer[], exam_time) {
      const copy = { ...Object.fromEntries(exams.map(({ id, answer }) => [id, answer])), exam_time }
      return service.reply('write', () => Object.assign(service.copy, copy), words(answersIn(copy)))
    },
    remove: () => service.reply('remove', () => (service.copy = {})),
    handedIn: () =>
      Promise.resolve(service.done === untold ? undefined : { sign: { exam: service.done }, answers: {} }),
  })
  return {
    ...work,
    get kept() {
      return words(work.answers)
    },
    answer: (text: string, seconds?: number) =>
      text.split(' ').forEach(word => work.keep(answer(word), seconds)),
    handIn: (seconds?: number) => work.handIn(seconds, () => service.handIn(work.answers)),
  }
}

beforeEach(() => {
  localStorage.clear()
  Object.assign(service, { copy: {}, done: '', log: [], fates: {} })
  session.start({ id: 7 })
})

/** Five questions are answered, and the service has a copy of it. */
async function begun(): Promise<void> {
  const before = visit()
  before.answer('A1 B2 C3 D4 E5', 300)
  await before.leave(300)
  expect(service.asked()).toEqual(['read', 'write A1 B2 C3 D4 E5'])
}

test('what the phone knows is there at once, and the hand-in waits for the rest', async () => {
  await begun()
  service.copy['7'] = 'B'
  const release = service.holds('read')
  const work = visit()
  const caughtUp = work.catchUp(300)
  expect([work.kept, work.seconds]).toEqual(['A1 B2 C3 D4 E5', 300])
  work.answer('A6')
  const handedIn = work.handIn()
  await Promise.resolve()
  expect(service.asked()).toEqual(['read'])
  release()
  expect(await caughtUp).toBe(0)
  expect(await handedIn).toEqual({ id: 1 })
  expect(service.asked()).toEqual(['hand in A1 B2 C3 D4 E5 B7 A6'])
  await visit().catchUp()
  expect([work.kept, service.copy]).toEqual(['', {}])
})

test('all that is seen is handed in, though another phone was quicker', async () => {
  await begun()
  service.copy = {}
  const work = visit()
  void work.catchUp(300)
  await work.handIn(301)
  expect(service.asked()).toEqual(['read', 'hand in A1 B2 C3 D4 E5'])
})

test('a copy that was lost is asked for again before anything is handed in', async () => {
  service.copy = { 1: 'A', 2: 'B' }
  const work = visit()
  service.fates.read = 'lost'
  expect(await work.catchUp()).toBeUndefined()
  work.answer('C3')
  service.fates.read = 'lost'
  expect(await work.handIn()).toEqual({ id: 1 })
  expect(service.asked()).toEqual(['read', 'read', 'read', 'hand in A1 B2 C3'])
})

test('a copy that never comes keeps nobody from handing in', async () => {
  const work = visit()
  work.answer('A1')
  service.fates.read = 'always lost'
  expect(await work.handIn()).toEqual({ id: 1 })
})

test('handing in works without knowing what was handed in before', async () => {
  await begun()
  service.copy['7'] = 'B'
  service.done = untold
  const work = visit()
  expect(await work.catchUp()).toBeUndefined()
  work.answer('C3')
  expect(await work.handIn()).toEqual({ id: 1 })
  expect(service.asked()).toEqual(['read', 'read', 'hand in A1 B2 C3 D4 E5 B7'])
})

test('beginning on this phone what another one has begun works without that, too', async () => {
  service.copy = { 1: 'A', 2: 'B' }
  service.done = untold
  const work = visit()
  expect([await work.catchUp(), work.kept]).toEqual([0, 'A1 B2'])
})

test('a copy that is on its way arrives before the work is handed in', async () => {
  const work = visit()
  work.answer('A1')
  const release = service.holds('write')
  void work.leave(20)
  await new Promise(done => setTimeout(done))
  const handedIn = work.handIn(25)
  release()
  await handedIn
  await visit().catchUp()
  expect(service.asked()).toEqual(['read', 'write A1', 'hand in A1', 'remove', 'read'])
  expect(service.copy).toEqual({})
})

test('a copy that was not sent yet keeps nobody from handing in', async () => {
  const work = visit()
  await work.catchUp()
  const release = service.holds('write')
  for (const word of ['A1', 'B2', 'C3']) {
    work.answer(word)
    void work.tell()
  }
  const handedIn = work.handIn()
  release()
  await handedIn
  expect(service.asked()).toEqual(['read', 'write A1', 'hand in A1 B2 C3'])
})

test('what another phone has handed in is no longer unfinished, and is not given back', async () => {
  await begun()
  visit().answer('A6', 320)
  Object.assign(service, { copy: {}, done: 'A1 B2 C3 D4 A5 C7' })
  const work = visit()
  expect(await work.catchUp(320)).toBe(-300)
  expect(work.kept).toBe('A6')
  await work.leave(25)
  expect(service.copy).toEqual({ 6: 'A', exam_time: 25 })
})

test('what was taken back leaves the copy, and the rest is still known to be handed in elsewhere', async () => {
  await begun()
  const work = visit()
  await work.catchUp(300)
  work.takeBack(5)
  await work.leave(301)
  expect(service.copy).toEqual({ 1: 'A', 2: 'B', 3: 'C', 4: 'D', exam_time: 301 })
  Object.assign(service, { copy: {}, done: 'A1 B2 C3 D4' })
  const next = visit()
  await next.catchUp(301)
  expect(next.kept).toBe('')
})

test('what the service has only forgotten is still there, and is given back', async () => {
  service.done = 'A1 B2 C3 D4 A5'
  await begun()
  service.copy = {}
  const work = visit()
  expect(await work.catchUp(300)).toBe(0)
  expect([work.kept, work.seconds]).toEqual(['A1 B2 C3 D4 E5', 300])
  await work.leave(310)
  expect(service.copy).toMatchObject({ 5: 'E', exam_time: 310 })
})

test('nothing is asked for in the name of somebody who has signed in since', async () => {
  const release = service.holds('read')
  const work = visit()
  const caughtUp = work.catchUp()
  work.answer('A1')
  const left = work.leave()
  const handedIn = work.handIn()
  session.start({ id: 8 })
  release()
  await Promise.all([caughtUp, left])
  expect(failed(await handedIn)).toBe(true)
  expect(service.asked()).toEqual(['read'])
  expect([visit(7).kept, visit(8).kept]).toEqual(['A1', ''])
})

test('the copy has numbers for true or false, as what is handed in', async () => {
  const work = visit()
  work.about([{ id: 3, type: 3 }, { id: 4 }] as QuestionItem[])
  work.answer('13 A4')
  await work.leave(5)
  expect(service.copy).toEqual({ 3: 1, 4: 'A', exam_time: 5 })
  expect(await visit().catchUp(5)).toBe(0)
})

test('leaving gives the service what is new, once', async () => {
  const work = visit()
  await work.leave(5)
  expect(service.asked()).toEqual([])
  work.answer('A1', 10)
  await Promise.all([work.leave(12), work.leave(12)])
  expect(service.asked()).toEqual(['read', 'write A1'])
  await work.leave(12)
  expect(service.asked()).toEqual([])

  // A copy is not written over unread, and a lost one is written the next time.
  const next = visit()
  next.answer('B2')
  service.fates.read = 'lost'
  await next.leave(15)
  service.fates.write = 'lost'
  await next.leave(15)
  await next.leave(15)
  expect(service.asked()).toEqual(['read', 'read', 'write A1 B2', 'read', 'write A1 B2'])
})

test.each(['lost', 'unheard'] as const)(
  'a copy whose removal is %s is no beginning of the next',
  async fate => {
    await begun()
    service.fates.remove = fate
    await visit().handIn(310)
    const next = visit()
    expect(await next.catchUp(0)).toBe(0)
    expect(next.kept).toBe('')
    next.answer('B1', 8)
    await next.leave(9)
    expect(service.copy).toEqual({ 1: 'B', exam_time: 9 })
  },
)

test('a copy that another phone goes on with, unaware of the hand-in, is not given back either', async () => {
  await begun()
  service.fates.remove = 'lost'
  await visit().handIn(310)
  for (const exam_time of [320, 400]) {
    service.copy.exam_time = exam_time
    const next = visit()
    expect([await next.catchUp(0), next.kept]).toEqual([0, ''])
  }
})

test.each(['lost', 'unheard'] as const)('work whose hand-in is %s is still there', async fate => {
  await begun()
  const work = visit()
  service.fates['hand in'] = fate
  expect(await work.handIn(310)).toBeUndefined()
  expect([work.kept, visit().seconds]).toEqual(['A1 B2 C3 D4 E5', 310])
})

test('an exam that had arrived earlier ends here, and not what another phone has begun since', async () => {
  await begun()
  const since = { 1: 'A', 2: 'C', exam_time: 400 }
  service.copy = since
  await visit().end()
  expect(service.copy).toEqual(since)

  await visit().end()
  expect([service.copy, visit().kept]).toEqual([{}, ''])
})

test('what was answered while the work was handed in begins the next', async () => {
  const work = visit()
  work.answer('A1 B2', 40)
  const release = service.holds('hand in')
  const handedIn = work.handIn(45)
  await new Promise(done => setTimeout(done))
  work.answer('B2 C3', 50)
  release()
  await handedIn
  expect([work.kept, work.seconds]).toEqual(['B2 C3', 0])
})

test.each([
  [0, undefined, 0],
  [3, undefined, 2],
  [3, 50, 4],
  [3, 99, 0],
])('after %i answers, asked for question %s, it goes on at %i', (answered, askedFor, expected) => {
  const questions = [10, 20, 30, 40, 50].map(id => ({ id }))
  const gone = { exam_id: 5, answer: 'A' } // its question has left the paper since
  const answers = questions.slice(0, answered).map(({ id }) => ({ exam_id: id, answer: 'A' }))
  expect(resumeAt(questions, [gone, ...answers], askedFor)).toBe(expected)
})
