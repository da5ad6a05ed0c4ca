import { beforeEach, expect, test } from 'vitest'
import { session } from '@/store/session'
import { sendNewRow } from './sendNewRow'

/** What goes wrong with one request: it never gets there, its reply is lost on the way back, or it is refused. */
type Fault = 'lost' | 'reply lost' | 'refused' | undefined

/** The texts that the service has, and what happens to the requests for them, in turn. */
let texts: string[]
let faults: Fault[]

async function asked<Answer>(answer: () => Answer) {
  const fault = faults.shift()
  if (fault === 'lost') return undefined
  if (fault === 'refused') return { code: 0, msg: '不行', data: null, requestFail: true as const }
  const reply = answer()
  return fault ? undefined : reply
}
const rows = () => asked(() => ({ list: texts.map(content => ({ content })) }))
const send = () => asked(() => texts.push('为什么？'))
const attempt = () => sendNewRow('question', '为什么？', rows, send)

beforeEach(() => {
  session.start({ id: 1 })
  localStorage.clear()
})

test.each<[string, Fault[], arrived: boolean, count: number]>([
  ['with its reply', [], true, 1],
  ['without a reply, which the list makes up for', [undefined, 'reply lost'], true, 1],
  ['though its list cannot be had', ['refused'], true, 1],
  ['not, as it got lost', [undefined, 'lost'], false, 0],
  ['not, as it was refused', [undefined, 'refused'], false, 0],
  ['not, as there is no network at all', ['lost'], false, 0],
])('a text arrives %s', async (_, given, arrived, count) => {
  for (const earlier of [[], ['为什么？']]) {
    texts = [...earlier]
    faults = [...given]
    expect([await attempt(), texts.length - earlier.length]).toEqual([arrived, count])
  }
})

test('while nobody knows whether it has arrived, the next attempt looks first', async () => {
  texts = ['为什么？']
  faults = [undefined, 'reply lost', 'lost']
  expect([await attempt(), texts.length]).toEqual([false, 2])
  expect([await attempt(), texts.length]).toEqual([true, 2])
  expect([await attempt(), texts.length], 'what is asked once more').toEqual([true, 3])
})
