import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { overlays } from '@/phone/overlays'
import { Page, pageKey } from '@/phone/pages/page'
import { startRecording, type Recording, type VoiceRecord } from '@/phone/recorder'
import { useTalk } from './useTalk'

vi.mock('@/phone/recorder', () => ({ startRecording: vi.fn() }))

/** Answers whether the microphone may be used. */
let allow: (isAllowed: boolean) => void
let isOn = false
const settle = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => {
  vi.useFakeTimers()
  overlays.toast = undefined
  vi.mocked(startRecording).mockImplementation(async (longest = 60_000) => {
    if (!(await new Promise<boolean>(answer => (allow = answer)))) throw new Error('refused')
    const begun = Date.now()
    isOn = true
    let stop!: Recording['stop']
    const record = new Promise<VoiceRecord>(ended => {
      stop = () => {
        isOn = false
        ended({ file: new Blob(), duration: Date.now() - begun })
      }
    })
    setTimeout(stop, longest)
    return { record, stop }
  })
})
afterEach(() => void vi.useRealTimers())

function open() {
  const given: number[] = []
  const page = new Page('pages/set/set', {}, {}, () => {})
  let talk!: ReturnType<typeof useTalk>
  const app = createApp({
    setup: () => void (talk = useTalk(({ duration }) => given.push(duration))),
    render: () => null,
  })
  app.provide(pageKey, page)
  app.mount(document.createElement('div'))
  page.place(true, true)
  page.setMounted()
  return { talk, given, page, app }
}

type Opened = ReturnType<typeof open>
const after = (ms: number, act: (opened: Opened) => void) => ({ ms, act })
const lift = ({ talk }: Opened) => talk.end()

test.each([
  ['is given when the finger lifts', after(1000, lift), [1000], undefined],
  ['of less than a second is none', after(999, lift), [], '录音时间太短'],
  ['is given after a minute, though the finger rests', after(70_000, lift), [60_000], undefined],
  ['is thrown away when the finger is lost', after(5000, ({ talk }) => talk.drop()), [], undefined],
  [
    'is thrown away when another page covers it',
    after(5000, ({ page }) => page.place(false, true)),
    [],
    undefined,
  ],
  ['is thrown away when its page closes', after(5000, ({ app }) => app.unmount()), [], undefined],
])('a recording %s', async (_, { ms, act }, given, told) => {
  const opened = open()
  void opened.talk.begin(700)
  allow(true)
  await vi.advanceTimersByTimeAsync(ms)
  act(opened)
  await settle()
  expect([opened.given, overlays.toast?.text, isOn]).toEqual([given, told, false])
})

test('a finger that has risen far throws away what was said, and is told so', async () => {
  const { talk, given } = open()
  const titles = async (...rises: number[]) => {
    void talk.begin(700)
    allow(true)
    await vi.advanceTimersByTimeAsync(2000)
    const told = rises.map(rise => (talk.move(700 - rise), talk.title.value))
    talk.end()
    await settle()
    return told
  }
  expect(await titles(20, 21, 101)).toEqual(['正在录音', '上划可取消', '松开手指，取消发送'])
  expect(await titles(101, 100)).toEqual(['松开手指，取消发送', '上划可取消'])
  expect([given, talk.title.value]).toEqual([[2000], undefined])
})

test('nothing is recorded when the finger is gone before the microphone is there; a refused one is told', async () => {
  const { talk, given } = open()
  void talk.begin(700)
  talk.end()
  allow(true)
  await settle()
  expect([given, isOn]).toEqual([[], false])

  void talk.begin(700)
  allow(false)
  await settle()
  expect([overlays.toast?.text, talk.title.value]).toEqual(['无法录音，请允许使用麦克风', undefined])
})
