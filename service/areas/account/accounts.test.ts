import { expect, test } from 'vitest'
import { app } from '../..'

const ask = async (path: string, { token = '', body }: { token?: string; body?: unknown } = {}) => {
  const reply = await app.request(`/service/${path}`, {
    method: body === undefined ? 'GET' : 'POST',
    headers: { 'content-type': 'application/json', WxToken: token },
    body: typeof body === 'string' ? body : JSON.stringify(body),
  })
  return (await reply.json()) as { code: number; data: { info: { token: string } } }
}
const signIn = (password: unknown) =>
  ask('index/authorize/mobile_v2', { body: { mobile: '13800000001', password } })

test('a newer sign-in ends the older one, and no other token is taken', async () => {
  const old = (await signIn('123456')).data.info.token
  expect(await ask('index/center/index', { token: old })).toMatchObject({
    code: 1,
    data: { info: { id: 1001 } },
  })
  const token = (await signIn('123456')).data.info.token
  expect((await ask('index/center/index', { token })).code).toBe(1)
  for (const refused of ['', old, 'x', '9-1', `${token}1x`])
    expect((await ask('index/center/index', { token: refused })).code, refused).toBe(201)
})

test('bad input is refused like the real service does', async () => {
  for (const password of ['wrong', undefined, null, {}, ['123456']])
    expect((await signIn(password)).code).toBe(0)
  for (const body of ['', 'no json', 'null', '[]', '7'])
    expect((await ask('index/authorize/mobile_v2', { body })).code, body).toBe(0)
  expect((await ask('index/%E0%A4%A')).code).toBe(0)
  for (const body of [{}, { conversationID: 'C2C1', type: 'TIMTextElem' }])
    expect((await ask('messaging/sendMessage', { token: 'x', body })).code).toBe(0)
})

test('a number belongs to one account, which may give it again', async () => {
  const { token } = (await signIn('123456')).data.info
  const give = async (mobile: string) =>
    (await ask('index/scene/exclusive_mobile', { token, body: { mobile } })).code
  expect([await give('13800000001'), await give('13800000002'), await give('13900000009')]).toEqual([1, 0, 1])
})
