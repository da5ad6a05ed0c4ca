import { beforeEach, expect, test, vi } from 'vitest'
import { cutNetwork } from '@/phone/network'
import { session } from '@/store/session'
import { filmPlace } from './filmPlace'
import { getLocalVideoProgress } from './resumePoints'

/** A service that answers when the test says so. */
let film = 0
let asked: { what: number | 'end'; answer: (heard: boolean) => Promise<void> }[]
const say = (what: number | 'end') =>
  new Promise<boolean>(resolve => {
    const answer = async (heard: boolean) => {
      resolve(heard)
      await vi.advanceTimersByTimeAsync(1)
    }
    asked.push({ what, answer })
  })
const service = { left: say, ended: () => say('end') }
const told = () => asked.map(({ what }) => what)

/** Somebody opens a film by what the service says now, sees it up to `seconds` and leaves. */
function watch(seconds: number, says = 0) {
  const place = filmPlace(film, service)
  place.start(says, Date.now())
  place.at(seconds)
  void place.tell()
}
const goesOnAt = (says: number, when = Date.now()) => filmPlace(film, service).start(says, when)

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ now: 1000 })
  asked = []
  film++ // what a test leaves unanswered keeps the next one waiting
  session.start({ id: 1001 })
})

test('the phone marks the place every few seconds and after a jump back', () => {
  const place = filmPlace(film)
  place.start(0)
  const marks = [10, 12, 13, 14, 100, 50, 50.6].map(seconds => {
    place.at(seconds)
    return getLocalVideoProgress(film) && getLocalVideoProgress(film)
  })
  expect(marks).toMatchObject([10, 10, 10, 14, 100, 50, 50].map(seek => ({ seek })))
})

test('a place on its way counts, and so does one that got lost: it is told again by whoever leaves next', async () => {
  watch(150)
  expect(goesOnAt(0)).toBe(150)
  await asked[0]!.answer(false)
  expect(goesOnAt(0)).toBe(150)

  void filmPlace(film, service).tell()
  expect(told()).toEqual([150, 150])
})

test('what was asked before the service knew the place is out of date; later it may know better', async () => {
  watch(150)
  const before = Date.now()
  await asked[0]!.answer(true)
  expect(goesOnAt(0, before)).toBe(150)
  expect(goesOnAt(2400, Date.now() + 1)).toBe(2400)

  await filmPlace(film, service).tell()
  expect(told()).toEqual([150])
})

test('the service hears in order, and only the newest of what has waited', async () => {
  watch(150)
  watch(160)
  watch(20)
  expect(told()).toEqual([150])
  await asked[0]!.answer(true)
  expect(told()).toEqual([150, 20])
  expect(goesOnAt(150)).toBe(20)
  await asked[1]!.answer(true)
  expect(told()).toEqual([150, 20])
})

test('a film seen to its end begins anew, and the end is not lost under what comes after it', async () => {
  const place = filmPlace(film, service)
  place.start(300)
  place.ended()
  expect(goesOnAt(300)).toBe(0)
  await asked[0]!.answer(false)
  watch(30)
  expect(told()).toEqual(['end', 'end'])
  await asked[1]!.answer(true)
  await asked[2]!.answer(true)
  expect(told()).toEqual(['end', 'end', 30])
  await filmPlace(film, service).tell()
  expect(told()).toHaveLength(3)
})

test('a place is one person’s: nobody else goes on there or is said to have seen it', async () => {
  const place = filmPlace(film, service)
  place.start(0)
  place.at(150)
  session.start({ id: 1002 })
  await place.tell()
  expect(told()).toEqual([])
  expect(goesOnAt(0)).toBe(0)
  watch(20)
  session.start({ id: 1001 })
  expect(goesOnAt(0)).toBe(150)
})

test('without a network nothing is told, and nothing lost', async () => {
  cutNetwork(true)
  watch(150)
  expect(told()).toEqual([])
  cutNetwork(false)
  await vi.advanceTimersByTimeAsync(1)
  void filmPlace(film, service).tell()
  expect(told()).toEqual([150])
})

test('a place kept without a network is told when there is one, though its page is gone', async () => {
  cutNetwork(true)
  watch(80)
  await vi.advanceTimersByTimeAsync(1)
  expect(told()).toEqual([])
  cutNetwork(false)
  expect(told()).toEqual([80])
  await asked[0]!.answer(true)
  cutNetwork(false)
  expect(told()).toEqual([80])
})
