import { expect, test, vi } from 'vitest'
import { createApp, h, ref, type ComponentPublicInstance } from 'vue'
import { session } from '@/store/session'
import WebFrame from './WebFrame.vue'

// There are no pages to load here.
const create = document.createElement.bind(document)
vi.spyOn(document, 'createElement').mockImplementation((tag: string) =>
  create(tag === 'iframe' ? 'div' : tag),
)

type Frame = ComponentPublicInstance & { send(data: unknown): void }

function show(address: string) {
  const heard = vi.fn()
  const frame = ref<Frame>()
  const place = document.body.appendChild(document.createElement('div'))
  createApp({ render: () => h(WebFrame, { ref: frame, address, onMessage: heard }) }).mount(place)
  const element = place.querySelector('[sandbox]')!
  const window = { postMessage: vi.fn() }
  Object.defineProperty(element, 'contentWindow', { value: window })
  const link = place.querySelector('a')!
  return { heard, frame: frame.value!, link, window, load: () => element.dispatchEvent(new Event('load')) }
}

const post = (source: object, origin: string) =>
  dispatchEvent(Object.assign(new Event('message'), { source, origin, data: 'hello' }))

test('a web page is heard and sent to as long as it is the one that was asked for', () => {
  const theirs = show('https://web.example/lesson')
  post({}, 'https://web.example')
  post(theirs.window, 'https://elsewhere.example')
  expect(theirs.heard).not.toHaveBeenCalled()
  post(theirs.window, 'https://web.example')
  expect(theirs.heard).toHaveBeenCalledWith('hello')
  theirs.frame.send('token')
  expect(theirs.window.postMessage).toHaveBeenCalledWith('token', 'https://web.example')

  const ours = show(`${location.origin}/service/web/lesson`)
  ours.load()
  ours.frame.send('token')
  ours.load()
  ours.frame.send('again')
  expect(ours.window.postMessage.mock.calls).toEqual([['token', '*']])
})

test.each([
  ['https://a.cn/?tk=secret%2B1&id=7', 'https://a.cn/?id=7'],
  ['https://a.cn/?code=kvposecret+1', 'https://a.cn/'],
  ['https://a.cn/?a=1#/exam?id=7&token=secret+1&bar=24', 'https://a.cn/?a=1#/exam?id=7&bar=24'],
  ['https://a.cn/secret+1/exam', null],
  ['https://a.cn/?id=7&name=a%26b', 'https://a.cn/?id=7&name=a%26b'],
])('passing %s on does not pass on the sign-in', (address, link) => {
  session.start({ id: 1, token: 'secret+1' })
  expect(show(address).link.getAttribute('href')).toBe(link)
})
