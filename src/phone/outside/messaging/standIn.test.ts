import { expect, test, vi } from 'vitest'
import { MessagingFailure, refused } from './failures'
import type { ImContent } from './messages'
import { messagingStandIn } from './standIn'

const { said, failures, uploads } = vi.hoisted(() => ({
  /** What the service was told, in its order. */
  said: [] as string[],
  /** What comes in place of the next replies. */
  failures: [] as (() => Error)[],
  /** By file: ends its upload. */
  uploads: new Map<string, (address?: string) => void>(),
}))
vi.mock('./connection', async original => ({
  ...(await original<object>()),
  ownID: () => '1',
  signedIn: async () => ({ userID: '1' }),
  async ask(_: string, fields: FormData | { payload: unknown }) {
    if (!(fields instanceof FormData)) {
      said.push(JSON.stringify(fields.payload))
      const fail = failures.shift()
      if (fail) throw fail()
      return
    }
    const name = await (fields.get('file') as Blob).text()
    return new Promise((done, fail) =>
      uploads.set(name, fullurl => (fullurl ? done({ fullurl }) : fail(new Error('lost')))),
    )
  },
}))
vi.stubGlobal('fetch', async (address: string) => new Response(address.slice('blob:'.length)))

test('pictures arrive as they were chosen, however long each takes, and texts don’t wait for them', async () => {
  const picture = (name: string): ImContent => ({
    type: 'TIMImageElem',
    payload: { imageInfoArray: [{ imageUrl: `blob:${name}` }] },
  })
  const text: ImContent = { type: 'TIMTextElem', payload: { text: 'text' } }
  const sent = [picture('a'), picture('b'), picture('c'), text].map((content, n) =>
    messagingStandIn.sendMessage('GROUP8', content, { ID: `m${n}` }),
  )
  await vi.waitFor(() => expect(uploads.size).toBe(3))
  uploads.get('c')!('c.png')
  uploads.get('b')!()
  await sent[3]
  uploads.get('a')!('a.png')
  await expect(sent[1]).rejects.toThrow('lost')
  await sent[2]
  expect(said.map(payload => /a\.png|c\.png|text/.exec(payload)![0])).toEqual(['text', 'a.png', 'c.png'])
})

test('a message whose reply was lost is sent once more, unless it was called off; a refused one isn’t', async () => {
  const stop = new AbortController()
  const send = (text: string) =>
    messagingStandIn.sendMessage(
      'GROUP8',
      { type: 'TIMTextElem', payload: { text } },
      { ID: text, signal: stop.signal },
    )
  const lost = new MessagingFailure(0, '')
  said.length = 0
  failures.push(() => lost)
  await send('a')
  failures.push(() => new MessagingFailure(refused, ''))
  await expect(send('b')).rejects.toMatchObject({ code: refused })
  failures.push(() => (stop.abort(), lost))
  await expect(send('c')).rejects.toThrow()
  expect(said.map(payload => (JSON.parse(payload) as { text: string }).text)).toEqual(['a', 'a', 'b', 'c'])
})
