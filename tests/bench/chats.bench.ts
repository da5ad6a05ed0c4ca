/*
 * Measures the chat pages in a slowed browser: an open group into which 500 messages pour within
 * ten seconds, and the opening of a list of 2000 conversations. Both tests start the app as a
 * student at full speed and slow the browser only then, so that the start takes no share in the
 * figures. The results are printed beside their goals and nothing is asserted, so a missed goal
 * does not fail the run.
 */
import { test } from '../phone'
import { longFrames, medianOf, ms, say, slowDown, timeTap } from './measure'

test('a lively group', async ({ phone, page }) => {
  console.log('\nChats')
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/groupChat/groupChat?id=GROUP8001&toid=8001')
  await page.getByText('今晚的直播是几点？').waitFor()
  await page.waitForTimeout(1000)
  await slowDown(page)
  let marks = 0
  page.on('request', request => request.url().endsWith('/setMessageRead') && marks++)
  const message = (n: number) =>
    page.request.post('/service/control/message', { data: { from: '2001', to: '8001', text: `第${n}条` } })

  const without = await longFrames(page, () => page.waitForTimeout(10_000))
  const long = await longFrames(page, async () => {
    const start = Date.now()
    for (let n = 0; n < 500; n++) {
      await message(n)
      // Keeps to a timetable of 20 ms a message, counted from `start`, so that slow posts do not
      // add up. If message 10, due at 200 ms, is through after 150, it waits 50; one that is late
      // waits 0.
      await page.waitForTimeout(Math.max(0, start + n * 20 - Date.now()))
    }
  })
  await page.waitForTimeout(1000)
  const texts = await page.locator('.message-row .text-bubble').allTextContents()
  // The page may hold only the newest messages, so the expected number is counted from the end:
  // with 101 texts, place 0 must be 第399条 and place 100 must be 第499条.
  const isInOrder = texts.every((text, place) => text === `第${500 - texts.length + place}条`)
  say('frames over 50 ms under 50 messages a second, and without', `${long}, ${without}`, '0')
  say('messages shown, in order', `${texts.length}, ${isInOrder}`, '101, true')
  say('times they were marked as read in ten seconds', String(marks), 'at most 11')
})

test('a long list of conversations', async ({ phone, page }) => {
  await page.addInitScript(() => {
    type Conversation = { conversationID: string }
    const listen = EventSource.prototype.addEventListener
    // This must be in place before the app registers its listeners, hence the init script ahead of
    // `phone.start`. Other event types keep their own listener.
    EventSource.prototype.addEventListener = function (type: string, listener: unknown) {
      const hear = listener as (event: MessageEvent) => void
      if (type !== 'conversations') return listen.call(this, type, hear as EventListener)
      return listen.call(this, type, event => {
        const few = JSON.parse((event as MessageEvent<string>).data) as Conversation[]
        const many = Array.from({ length: 2000 }, (_, n) => {
          const one = few[n % few.length]!
          // The copies get their number as a suffix, so that ids stay unique: with 3 rows, n = 4
          // copies row 1 and ends in "-4". At least one conversation has to be there.
          return n < few.length ? one : { ...one, conversationID: `${one.conversationID}-${n}` }
        })
        hear(new MessageEvent(type, { data: JSON.stringify(many) }))
      })
    }
  })
  await phone.start({ as: 'student' })
  await page.waitForTimeout(3000)
  await slowDown(page)
  const list = 'pages1/sessionList/index'
  const open = () =>
    timeTap(page, route => window.phone!.openPage(route), list, '[data-top] .conversation-row')
  await open() // brings the page's code
  const time = await medianOf(async () => {
    await page.goBack()
    await page.waitForTimeout(1000)
    return open()
  }, 5)
  const tab = await phone.screen(list).getByRole('tab', { name: '会话列表' }).textContent()
  say(`the chats, ${tab?.trim()}`, ms(time), '500 ms')
})
