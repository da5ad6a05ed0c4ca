/*
 * Measures how soon a group of 1000 members is on the screen after the last part of its list has
 * come. The replies are made here, part by part as the app asks for them, and the end is known by
 * a picture that only the last member has.
 */
import { test } from '../phone'
import { medianOf, ms, say, slowDown, timeReply } from './measure'

const last = '[data-top] img[src="/last.png"]'

test('a large group', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.route('**/messaging/getGroupMemberList', route => {
    const { count, offset } = route.request().postDataJSON() as { count: number; offset: number }
    const memberList = Array.from({ length: Math.min(count, 1000 - offset) }, (_, place) => {
      const n = offset + place
      // Scatters the first characters, so that the names do not come in order: n = 1 gives 7919, n
      // = 3 gives 3757.
      const nick = String.fromCodePoint(0x4e00 + ((n * 7919) % 20_000)) + n
      const avatar = n === 999 ? '/last.png' : '/static/default.png'
      return { userID: `m${n}`, nick, nameCard: '', avatar, role: 'Member', joinTime: n, muteUntil: 0 }
    })
    // With a `count` of 300, offset 900 gets the last 100 members, and 0 in place of 1200.
    const next = offset + count
    return route.fulfill({ json: { code: 1, data: { memberList, offset: next < 1000 ? next : 0 } } })
  })
  await page.waitForTimeout(3000)
  await slowDown(page)
  const members = 'pages1/groupInfo/selectPepol?groupID=8001'
  const open = () =>
    timeReply(page, 'getGroupMemberList', route => window.phone!.openPage(route), members, last)
  await open() // brings the page's code
  const time = await medianOf(async () => {
    await page.goBack()
    await page.evaluate(() => performance.clearResourceTimings()) // there is room for so many only
    await page.waitForTimeout(1000)
    return open()
  }, 5)
  say('1,000 members by letter, after the last reply', ms(time), '500 ms')
})
