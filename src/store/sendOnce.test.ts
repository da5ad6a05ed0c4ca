import { beforeEach, expect, test } from 'vitest'
import { isDone } from '@/request'
import { sendOnce } from './sendOnce'
import { session } from './session'

/** What goes wrong with one request: it never gets there, its reply is lost on the way back, or it is refused. */
type Fault = 'lost' | 'reply lost' | 'refused' | undefined

/** How many the service has, and what happens to the requests for them, in turn. */
let count: number
let faults: Fault[]

async function asked<Answer>(answer: () => Answer) {
  const fault = faults.shift()
  if (fault === 'lost') return undefined
  if (fault === 'refused') return { code: 0, msg: '不行', data: null, requestFail: true as const }
  const reply = answer()
  return fault ? undefined : reply
}
const look = () => asked(() => count)
const send = () => asked(() => ++count)
const attempt = async (name = 'question 7') => isDone(await sendOnce(name, look, send))

beforeEach(() => {
  session.start({ id: 1 })
  localStorage.clear()
})

test.each<[string, Fault[], arrived: boolean, more: number]>([
  ['with its reply', [], true, 1],
  ['without a reply, which the look makes up for', [undefined, 'reply lost'], true, 1],
  ['though nobody may look', ['refused'], true, 1],
  ['not, as it got lost', [undefined, 'lost'], false, 0],
  ['not, as it was refused', [undefined, 'refused'], false, 0],
  ['not, as there is no network at all', ['lost'], false, 0],
])('it arrives %s', async (_, given, arrived, more) => {
  for (const earlier of [0, 1]) {
    count = earlier
    faults = [...given]
    expect([await attempt(`question ${earlier}`), count - earlier]).toEqual([arrived, more])
  }
})

test('while nobody has said whether it is there, the next attempt looks first', async () => {
  count = 1
  faults = [undefined, 'reply lost', 'lost', 'lost']
  expect([await attempt(), await attempt(), count]).toEqual([false, false, 2])
  expect([await attempt(), count]).toEqual([true, 2])
  expect([await attempt(), count], 'one more').toEqual([true, 3])
})

test('what comes too late for the look is found by the next attempt, and two at a time are one', async () => {
  count = 0
  faults = [undefined, 'lost']
  expect(await attempt()).toBe(false)
  count++
  expect([await Promise.all([attempt(), attempt()]), count]).toEqual([[true, true], 1])
})
