/*
 * Measures live classes: a room in which a teacher gets 50 comments a second, and a list of 100
 * upcoming classes with countdowns. The room is first watched for ten seconds without comments,
 * for comparison, and the film's own clock shows whether it went on under the load. The list is
 * judged by the number of repeating timers, which must be counted from before the start of the
 * app.
 */
import { test } from '../phone'
import { countTimers, longFrames, say, slowDown } from './measure'

const room = '9003'

test('a lively room', async ({ phone, page }) => {
  console.log('\nLive classes')
  await phone.start({ as: 'teacher' })
  await phone.do('openPage', 'pages2/liveList/liveList?current=0')
  await page.getByText('晚间答疑').click()
  await page.getByRole('switch').nth(1).waitFor() // the teacher, who may mute the others, has joined
  await page.waitForTimeout(1000)
  await slowDown(page)
  const at = () =>
    page.locator('.page[data-top] video').evaluate((video: HTMLVideoElement) => video.currentTime)
  const comment = (n: number) =>
    page.request.post('/service/control/message', {
      data: { from: '2001', to: room, text: `第${n}条：滴速怎么算？` },
    })
  const without = await longFrames(page, () => page.waitForTimeout(10_000))
  const before = await at()
  const long = await longFrames(page, async () => {
    for (let second = 0; second < 10; second++) {
      // The numbers run on from second to second: second 3 sends 150 to 199.
      const sent = Array.from({ length: 50 }, (_, n) => comment(second * 50 + n))
      // A round lasts at least a second, and longer if the posts do, so that rounds never overlap.
      await Promise.all([...sent, page.waitForTimeout(1000)])
    }
  })
  const rows = await page.locator('.comment-list li').count()
  const played = Math.round((await at()) - before)
  say('frames over 50 ms under 50 comments a second, and without', `${long}, ${without}`, '0')
  say('comments in the document, seconds the film went on', `${rows}, ${played}`, 'at most 100, 10')
})

test('a long list', async ({ phone, page }) => {
  const timers = await countTimers(page)
  await page.route('**/liveV2/get_list*', async route => {
    const json = (await (await route.fetch()).json()) as { data: { list: { live_status: number }[] } }
    const upcoming = json.data.list.filter(({ live_status }) => live_status === 0)
    json.data.list = Array.from({ length: 100 }, (_, id) => {
      // Odd ids are booked and even ones are not, which makes fifty of each. The test then waits
      // for the fiftieth countdown, `nth(49)`.
      return { ...upcoming[id % upcoming.length]!, id, appointment: id % 2 }
    })
    await route.fulfill({ json })
  })
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages2/liveList/liveList?current=1')
  await page.waitForTimeout(2000)
  // Taken before the tab is opened, so that the difference holds just what the countdowns add.
  const before = await timers()
  await page.getByRole('tab', { name: '已预约' }).click()
  await page.locator('.count-down').nth(49).waitFor()
  say('timers of 50 countdowns', String((await timers()) - before), '1')
})
