import { choice, expect, test, type Phone } from '../phone'

const option = (phone: Phone, text: string) =>
  choice(phone.page.locator('.slot.current'), new RegExp(`^${text}`))

/** Goes on by a drag, as there are no arrows. */
async function next({ page }: Phone): Promise<void> {
  await page.mouse.move(330, 500)
  await page.mouse.down()
  await page.mouse.move(60, 500, { steps: 6 })
  await page.mouse.up()
}

test("the day's last answer hands the set in, again when it got lost, and the day counts", async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await page.evaluate(() => localStorage.setItem('lianxipop', 'true'))
  await phone.do('openPage', 'pages/clock/clock')
  await expect(page.getByText('12天')).toBeVisible()
  await page.locator('.sign-calendar .today').click()

  await option(phone, 'A').click()
  await option(phone, 'B').click()
  await expect(page.getByText('1/5')).toBeVisible()
  for (const number of [2, 3, 4]) {
    await next(phone)
    await option(phone, 'A').click()
    await expect(page.getByText(`${number}/5`)).toBeVisible()
  }
  // The person leaves, and finds their answers again.
  await phone.goBack()
  await page.locator('.sign-calendar .today').click()
  await expect(page.getByText('4/5')).toBeVisible()
  for (let step = 0; step < 4; step++) await next(phone)
  await page.getByText('知道了').click()

  await phone.order({ path: 'index/every/submit_action', fail: 'drop' })
  await option(phone, 'A').click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText(/正确率\d/)).toBeVisible()
  await page.getByRole('button', { name: '查看解析' }).click()
  await expect(page.locator('.review-question')).toHaveCount(5)

  await phone.goBack()
  await expect(page.getByText('13天')).toBeVisible()
  await expect(page.locator('.sign-calendar .today.signed')).toBeVisible()
})

test('a day with questions that nobody can answer is handed in with the others', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.evaluate(() => localStorage.setItem('lianxipop', 'true'))
  const lists = [
    { id: 1, type: 1, name: '呼吸频率', option: [{ name: 'A', text: '20', value: 'A' }], answer: 'A' },
    { id: 2, type: 1, name: '没有选项', option: null, answer: null },
    { id: 3, type: 5, name: '简答', option: '', ref_answer: '答' },
  ]
  await phone.order({ path: 'index/every/index', reply: { data: { info: null, lists } } })
  await phone.do('openPage', 'pages/clock/clock')
  await phone.order({ path: 'index/every/basic', reply: { data: null } }) // how far somebody is isn't known of each subject
  await page.locator('.sign-calendar .today').click()
  await option(phone, 'A').click()
  await expect(page.getByText(/正确率\d/)).toBeVisible()
})

test('a missed day that was paid for still has its half-done questions', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.evaluate(() => localStorage.setItem('lianxipop', 'true'))
  const open = () => phone.do('openPage', 'pages/clock/clock')
  await open()
  const date = new Date(Date.now() - 4 * 86_400_000) // the sample student has missed it
  const older = page.getByRole('button', { name: '上一月' })
  const toMonth = async () => {
    await expect(older).toBeVisible()
    if (date.getMonth() !== new Date().getMonth()) await older.click()
  }
  const days = page.locator('.sign-calendar').locator('.missed, .signed') // they are once the month is loaded
  const day = days.getByText(`${date.getDate()}`, { exact: true })
  await toMonth()
  await day.click()
  await phone.confirm()
  await option(phone, 'A').click()
  await expect(page.getByText('1/5')).toBeVisible()

  await phone.restart()
  await open()
  await toMonth()
  await day.click()
  await expect(page.getByText('1/5')).toBeVisible()
})

test('a locked chapter is shared, and a friend who follows the link opens it', async ({ phone, page }) => {
  await page.addInitScript(() => {
    navigator.share = async ({ url } = {}) => localStorage.setItem('shared', JSON.stringify(url))
  })
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/free/free')
  const chapter = phone.screen('pages1/free/free').locator('.free-row', { hasText: '病人的卧位' })
  await expect(chapter).toContainText('分享解锁')
  await chapter.click()
  await page.getByRole('button', { name: '分享', exact: true }).click()
  await expect.poll(() => phone.stored('shared')).toContain('sid=1001&cid=')

  const friend = await phone.another()
  await friend.page.goto((await phone.stored('shared')) as string)
  const freeZone = friend.screen('pages1/free/free')
  await freeZone.locator('.free-row', { hasText: '题数' }).first().click()
  const counted = friend.page.waitForResponse(/free\/index\?sid=1001/)
  await friend.fillSignIn('newcomer')
  await counted
  await expect(friend.screen('pages1/topic_list/practice')).toBeVisible()
  await friend.page.context().close()

  await phone.goBack()
  await expect(chapter).toBeHidden()
  await phone.do('openPage', 'pages1/free/free')
  await expect(chapter).toContainText('已解锁')
})
