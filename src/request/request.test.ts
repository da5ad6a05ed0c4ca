import { zlibSync } from 'fflate'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { events } from '@/phone/events'
import { overlays, toast } from '@/phone/overlays'
import * as pages from '@/phone/pages'
import { storage } from '@/phone/storage'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { idOf } from '@/utils/idOf'
import { api, cm, failed, isDone, post, type Endpoint, type RequestOptions } from '.'

const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
vi.stubGlobal('fetch', fetched)
const relaunched = vi.spyOn(pages, 'reLaunch').mockReturnValue(true)

const body = (envelope: object) => async () => new Response(JSON.stringify(envelope))
const headers = () => fetched.mock.lastCall![1].headers as Record<string, string>

beforeEach(() => {
  session.start({ id: 1, token: 'one' })
  globalData.isShowModel = true
})
afterEach(() => {
  overlays.toast = undefined
  relaunched.mockClear()
  storage.remove('baseUrlOss')
})

test('what a page gets for each reply', async () => {
  const refusal = { code: 0, msg: '不行', data: null }
  const cases: [object, RequestOptions, unknown, string | undefined][] = [
    [{ code: '1', msg: '', data: [] }, {}, [], undefined],
    [{ code: 1, msg: '' }, {}, null, undefined],
    [{ code: 1, msg: '', data: { lists: null, id: 1 } }, {}, { lists: [], id: 1 }, undefined],
    [
      { code: 1, msg: '', data: { 1: { images: { 0: 'a', 4: 'b' }, labels: null, label: null } } },
      {},
      [{ images: ['a', 'b'], labels: [], label: null }],
      undefined,
    ],
    [{ code: 1, msg: '', data: { lists: { 57: 'A' } } }, { byId: true }, { lists: { 57: 'A' } }, undefined],
    [{ code: 1, msg: '', data: { list: { reply: 'a' } } }, {}, { list: { reply: 'a' } }, undefined],
    [{ code: 1, msg: '好了', data: 2 }, { showToastSuccess: true }, 2, '好了'],
    [{ code: 1, msg: '', data: 2 }, { isAllres: true }, { code: 1, msg: '', data: 2 }, undefined],
    [refusal, {}, { ...refusal, requestFail: true }, '不行'],
    [refusal, { showToast: false }, { ...refusal, requestFail: true }, undefined],
    [
      { ...refusal, msg: '还未注册IM账户' },
      {},
      { ...refusal, msg: '还未注册IM账户', requestFail: true },
      undefined,
    ],
    [{ code: 301, msg: '', data: null }, {}, { code: 301, msg: '', data: null }, undefined],
    [{ code: 502, msg: 'Bad Gateway' }, {}, undefined, undefined],
  ]
  for (const [envelope, options, result, shown] of cases) {
    fetched.mockImplementationOnce(body(envelope))
    overlays.toast = undefined
    const reply = await cm('index/a/b', {}, options)
    expect(reply).toEqual(result)
    expect(overlays.toast).toEqual(shown && expect.objectContaining({ text: shown }))
    expect(failed(reply)).toBe(Number((envelope as { code: number }).code) !== 1)
  }
  fetched.mockResolvedValueOnce(new Response('<html>'))
  expect(failed(await cm('index/a/b'))).toBe(true)
})

test('an action that needs an exam subject first says so', () => {
  expect(isDone({ code: 301, msg: '请先选择考试学科', data: null })).toBe(false)
  expect(overlays.toast?.text).toBe('请先选择考试学科')
})

test('why something could not be read is said on the page that wanted to read it', async () => {
  let comeBack = () => {}
  const untilSeen = () => new Promise<void>(done => (comeBack = done))
  const covered = { seen: false, untilSeen } as Partial<pages.Page> as pages.Page
  const page = vi.spyOn(pages, 'currentPage').mockReturnValue(covered)
  fetched.mockImplementation(body({ code: 0, msg: '不行', data: null }))

  await cm('index/a/b')
  expect(overlays.toast).toBeUndefined()
  comeBack()
  await vi.waitFor(() => expect(overlays.toast?.text).toBe('不行'))

  overlays.toast = undefined
  await post('index/a/b')
  expect(overlays.toast, 'of what was to be changed people hear anywhere').toMatchObject({ text: '不行' })
  page.mockRestore()
})

test('numbers, ids and texts are what they mean, however they are sent', async () => {
  const sent = {
    info: { status: '1', buy_status: '0', is_read: '0', v3_is: '1', total_num: '12', edit_status: '-1' },
    lists: [{ id: '7', mobile: '13800000001', price: 59, order_no: '20260501', type: '3', answer: '1' }],
    save_price: 7 * 6.9,
    prices: { price: '1,299.00', pay_amount: '40', balance: '128.00', unit_price: '', total_price: null },
    coupon: { money: 5.5, direct_money: 7 * 6.9 },
    more: '0',
    type: 'GROUP',
    score: '86.50',
    done_answer: 0,
    nickname: 2026,
    video_id: '4501',
    own: { answer: 15.5 },
    title: '2026',
    content: '{"status":"1"}',
    code_type: '007',
    parcel_num: '7312345678901234567',
  }
  fetched.mockImplementationOnce(body({ code: '1', msg: '', data: sent }))
  expect(await cm('index/a/b')).toEqual({
    ...sent,
    info: { status: 1, buy_status: 0, is_read: 0, v3_is: 1, total_num: 12, edit_status: -1 },
    lists: [{ ...sent.lists[0], id: 7, type: 3, price: '59.00' }],
    save_price: '48.30',
    prices: { ...sent.prices, price: '1299.00', pay_amount: '40.00' },
    coupon: { money: 5.5, direct_money: 48.3 },
    more: 0,
    done_answer: '0',
    nickname: '2026',
    own: { answer: '15.5' },
  })
})

test('a record has the same id in a reply as in an address, whatever that looks like', async () => {
  const texts = ['7', '0', '-1', '007', '7312345678901234567', '65f0c3', '']
  fetched.mockImplementationOnce(body({ code: 1, msg: '', data: { rows: texts.map(id => ({ id })) } }))
  const { rows } = (await cm('index/a/b')) as { rows: { id: unknown }[] }
  expect(rows.map(({ id }) => id)).toEqual(texts.map(text => idOf(text)))
  expect(rows[0]).toEqual({ id: 7 })
})

test('what a payment channel gets is handed on as the service has signed it', async () => {
  const prepay = { mch_id: '1900000109', total_amount: 0.1, type: '1' }
  fetched.mockImplementationOnce(body({ code: 1, msg: '', data: { order_id: '7', prepay } }))
  expect(await post('index/a/b')).toEqual({ order_id: 7, prepay })
})

test('a compressed reply is read like any other', async () => {
  const bytes = zlibSync(new TextEncoder().encode(JSON.stringify({ code: 1, msg: 'ok', data: { a: '护' } })))
  fetched.mockResolvedValueOnce(new Response(btoa(String.fromCharCode(...bytes))))
  expect(await cm('index/a/b')).toEqual({ a: '护' })
})

test('an ended session leads to the login page once, and never ends a newer one', async () => {
  const over = { code: 201, msg: '', data: null }
  fetched.mockImplementation(body(over))
  await Promise.all([cm('index/a/b'), cm('index/a/c'), cm('index/a/d')])
  expect(session.user).toBeUndefined()
  expect(relaunched).toHaveBeenCalledTimes(1)

  session.start({ id: 2, token: 'old' })
  const late = cm('index/a/b')
  session.start({ id: 2, token: 'new' })
  expect(failed(await late)).toBe(true)
  expect(session.token).toBe('new')
  expect(relaunched).toHaveBeenCalledTimes(1)
})

test('a guest may go on after 202, and then sends no user', async () => {
  fetched.mockImplementation(body({ code: 202, msg: '', data: null }))
  await cm('index/a/b', {}, { GoLogin202: true })
  expect(headers()).toMatchObject({ WxToken: 'one', Authorization: 'one', tourist: '' })
  expect(session.user).toBeUndefined()
  expect(relaunched).not.toHaveBeenCalled()
  await cm('index/a/b')
  expect(Object.keys(headers())).not.toContain('WxToken')
})

test('no reply: nothing for the page, one report, and the error page without a network', async () => {
  const reports: unknown[] = []
  events.on('requestErr', report => reports.push(report))
  fetched.mockRejectedValue(new TypeError('refused'))
  expect(await cm('index/a/b')).toBeUndefined()
  const brokenOff = new ReadableStream({ start: body => body.error(new TypeError('lost')) })
  fetched.mockResolvedValueOnce(new Response(brokenOff))
  expect(await cm('index/a/b')).toBeUndefined()
  await vi.waitFor(() => expect(reports).toHaveLength(1))

  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  await cm('index/a/b')
  await vi.waitFor(() => expect(relaunched).toHaveBeenCalledWith('pages/err/err'))
})

test('a lost request takes no message away, and somebody who has pulled the page down is told', async () => {
  fetched.mockRejectedValue(new TypeError('refused'))
  toast('已收藏')
  await cm('index/a/b')
  expect(overlays.toast?.text).toBe('已收藏')
  vi.spyOn(pages, 'stopPullDownRefresh').mockReturnValueOnce(true)
  await cm('index/a/b')
  expect(overlays.toast?.text).toBe('网络不稳定，请重试')
})

test('a request waits as long as it says', async () => {
  const hangs = (_: string, { signal }: RequestInit) =>
    new Promise<never>((_, reject) =>
      signal!.addEventListener('abort', () => reject(signal!.reason as Error)),
    )
  fetched.mockImplementationOnce(hangs)
  expect(await cm('index/a/b', {}, { timeoutMs: 5 })).toBeUndefined()
})

test('addresses, page sizes and fields', async () => {
  fetched.mockImplementation(body({ code: 1, msg: '', data: null }))
  const cases: [Endpoint, object, string][] = [
    [api.centerAddressDefault, {}, '/service/index/address/address_default '],
    [api.wechatMobile, { year: undefined, id: 0 }, '/service/index//authorize/wechat_mobile?id=0'],
    ['im/a/b', { page: 2 }, '/service/im/a/b?page=2&limit=10'],
    ['third/a/b', { page: 1, limit: 20 }, '/service/third/a/b?page=1&limit=20'],
    ['contract/a/b', {}, '/service/contract/mobile/a/b'],
  ]
  for (const [endpoint, fields, address] of cases) {
    await cm(endpoint, fields)
    expect(fetched.mock.lastCall![0]).toBe(address)
  }

  // Only a list of several origins counts, and only a safe one.
  for (const [list, address] of [
    [['https://a.cn'], '/service/index/a/b'],
    ['<html>login</html>', '/service/index/a/b'],
    [['http://a.cn', 'https://b.cn'], '/service/index/a/b'],
    [['https://a.cn', 'https://b.cn'], 'https://a.cn/index/a/b'],
  ] as const) {
    storage.set('baseUrlOss', list)
    await cm('index/a/b')
    expect(fetched.mock.lastCall![0]).toBe(address)
  }
})
