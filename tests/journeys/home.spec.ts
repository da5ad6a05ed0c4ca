import { expect, test, type Phone } from '../phone'

const chapter = (phone: Phone, name: string) => phone.page.locator('.chapter-row', { hasText: name })

/** Starts on the home tab, past its pop-up advertisement. */
async function startAtHome(phone: Phone, as?: 'student'): Promise<void> {
  await phone.start({ as })
  await phone.page.getByRole('dialog', { name: '广告' }).getByLabel('关闭').click()
  await expect(chapter(phone, '基础护理知识和技能')).toBeVisible()
}

test('a newcomer sees the guide, chooses a subject, and the home tab follows', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  const guide = page.getByRole('button', { name: '下一步' })
  await expect(guide).toBeVisible()
  await expect(page.getByRole('navigation').filter({ hasText: '我的' })).toBeHidden()
  await guide.click()
  await guide.click()
  await expect(page.getByRole('navigation').filter({ hasText: '我的' })).toBeVisible()

  await page.getByRole('button', { name: '事业单位' }).click()
  await page.getByRole('button', { name: '临床医学' }).click()
  await page.getByRole('dialog', { name: '广告' }).getByLabel('关闭').click()
  await expect(page.getByRole('button', { name: '事业单位-临床医学' })).toBeVisible()
  await expect(page.getByText('临床医学章节题库')).toBeVisible()

  await phone.restart()
  await expect(page.getByText('临床医学章节题库')).toBeVisible()
  await expect(guide).toBeHidden()
  await expect(page.getByText('请选择你的考试')).toBeHidden()
})

test('a guest looks around, and gets to a banner by way of the login page', async ({ phone, page }) => {
  await startAtHome(phone)
  await chapter(phone, '循环系统').click()
  await expect(phone.screen('pages/login/login')).toBeVisible()
  await phone.goBack()

  await page.locator('.banner-carousel button').first().click()
  await phone.fillSignIn('student')
  await expect(phone.screen('pages3/courseScheduleDetail/courseScheduleDetail')).toBeVisible()
  expect(await phone.query()).toMatchObject({ course_id: '101' })
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('the home tab follows whoever signs in', async ({ phone, page }) => {
  await startAtHome(phone)
  const subject = page.locator('.select-pop')
  await subject.click()
  await page.getByRole('button', { name: '药师资格' }).click()
  await page.getByRole('button', { name: '执业西药师' }).click()
  await expect(subject).toHaveText('执业西药师')
  await page.getByRole('dialog', { name: '广告' }).getByLabel('关闭').click()
  await chapter(phone, '基础知识').click()

  await phone.fillSignIn('student')
  await expect(subject).toHaveText('护士资格')
  await expect(chapter(phone, '循环系统')).toBeVisible()
})

test('the home tab shows whatever the service has for it', async ({ phone, page }) => {
  const path = 'third/index/index'
  await phone.order({ path, reply: { code: 0, msg: '接口不存在' } })
  await phone.start({ as: 'student' })
  await expect(page.getByText('今日做题')).toBeVisible()
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()

  // no banners, and no list of them
  await phone.order({
    path,
    reply: { data: { navigations: [{ id: 1, name: '每日一练', icon: '', url: '' }] } },
  })
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page.getByRole('button', { name: '每日一练' })).toBeVisible()
})

test('today’s questions open at once, or ask what to do once they are done', async ({ phone, page }) => {
  await startAtHome(phone, 'student')
  await page.getByRole('button', { name: '每日一练' }).click()
  await expect(phone.screen('pages3/everyBasic/everyBasic')).toBeVisible()
  await phone.goBack()

  await phone.order({ path: 'third/every/basic', reply: { data: { status: 2, day: '2026-05-01' } } })
  await page.getByRole('button', { name: '每日一练' }).click()
  await expect(page.getByText('您已完成今日一练')).toBeVisible()
  await page.getByRole('button', { name: '重做一遍' }).click()
  await expect(phone.screen('pages3/everyBasic/everyBasic')).toBeVisible()
})

test('a locked chapter opens with a code, and the chapter gone on with is marked', async ({
  phone,
  page,
}) => {
  await startAtHome(phone, 'student')
  await chapter(phone, '呼吸系统').click()
  await phone.says('里面空空如也')

  await chapter(phone, '基础护理').click()
  const locked = chapter(phone, '卧位和安全')
  await locked.click()
  await page.locator('li', { hasText: '激活码解锁' }).getByRole('button').click()
  await page.getByPlaceholder('请输入激活码').fill('QUILLON2025')
  await page.getByRole('button', { name: '确定' }).click()
  await phone.says('解锁成功')
  await expect(locked.getByAltText('未解锁')).toBeHidden()

  await locked.click()
  await expect(phone.screen('pages3/questionCard/questionCard')).toBeVisible()
  await phone.goBack()
  await expect(locked.getByAltText('继续')).toBeVisible()
  await expect(page.getByAltText('继续')).toHaveCount(1)
  await chapter(phone, '基础护理').click()
  await expect(chapter(phone, '基础护理').getByAltText('继续')).toBeVisible()
})

test('a review unlocks its course once the person is back, on the tab they left', async ({ phone, page }) => {
  await startAtHome(phone, 'student')
  await page.getByRole('tab', { name: '实践能力' }).click()
  const locked = chapter(phone, '损伤、中毒')
  await locked.click()
  await page.locator('li', { hasText: '五星好评' }).getByRole('button').click()
  await phone.do('background')
  await phone.order({ path: 'third/unlock/evaluate', fail: 'drop' })
  const lost = page.waitForEvent('requestfailed')
  await phone.do('foreground')
  await lost
  await expect.poll(() => phone.stored('changeIsGoEvauate')).toMatchObject({ isGoEvauate: true })

  await phone.do('background')
  await phone.do('foreground')
  await phone.says('感谢您的好评，全部章节已解锁')
  await expect(locked).toBeVisible()
  await expect(locked.getByAltText('未解锁')).toBeHidden()
})

test('late chapters stay with their own course', async ({ phone, page }) => {
  await startAtHome(phone, 'student')
  const answer = await phone.hold('third/unlock/chapter')
  await page.getByRole('tab', { name: '实践能力' }).click()
  await page.getByRole('tab', { name: '专业实务' }).click()
  await expect(chapter(phone, '循环系统')).toBeVisible()
  await answer()
  await expect(chapter(phone, '循环系统')).toBeVisible()
  await expect(chapter(phone, '新生儿')).toBeHidden()
})

test('pulling the home tab down loads it again, pulling at a popup over it does not', async ({
  phone,
  page,
}) => {
  const loads: string[] = []
  page.on('request', request => request.url().endsWith('third/index/index') && loads.push(request.url()))
  async function pullDown(): Promise<void> {
    await page.locator('.page[data-top] .page-scroller').evaluate(scroller => scroller.scrollTo(0, 0))
    await page.mouse.move(200, 550)
    await page.mouse.down()
    await page.mouse.move(200, 780, { steps: 5 })
    await page.mouse.up()
  }
  await startAtHome(phone, 'student')
  const picker = page.getByText('请选择你的考试')
  await page.getByRole('button', { name: '护士资格' }).click()
  await expect(picker).toBeVisible()
  await pullDown()
  expect(loads).toHaveLength(1)

  await page.mouse.click(200, 100)
  await expect(page.locator('.van-overlay:visible')).toHaveCount(0)
  await pullDown()
  await expect.poll(() => loads.length).toBe(2)
})

test('a home tab that could not be loaded offers to try again', async ({ phone, page }) => {
  await phone.order({ path: 'third/index/index', fail: 'drop' })
  await phone.start({ as: 'student' })
  const again = page.getByRole('button', { name: '重新加载' })
  await again.click()
  await expect(chapter(phone, '循环系统')).toBeVisible()
  await page.getByRole('dialog', { name: '广告' }).getByLabel('关闭').click()

  // Nor does another subject get the chapters of the one before.
  await phone.order({ path: 'third/index/index', fail: 'drop' })
  await page.locator('.select-pop').click()
  await page.getByRole('button', { name: '事业单位' }).click()
  await page.getByRole('button', { name: '临床医学' }).click()
  await expect(again).toBeVisible()
  await expect(chapter(phone, '循环系统')).toBeHidden()
  await again.click()
  await expect(page.getByText('临床医学章节题库')).toBeVisible()
})

test('the carousels of a covered page rest', async ({ phone, page }) => {
  await page.clock.install()
  await startAtHome(phone, 'student')
  const track = page.locator('.banner-carousel .van-swipe__track')
  await phone.do('openPage', 'pages/set/set')
  await expect(phone.screen('pages/set/set')).toBeVisible()
  await phone.drawn() // a slide that had begun comes to rest
  const place = await track.getAttribute('style')
  await page.clock.runFor(6000)
  await expect(track).toHaveAttribute('style', place!)
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await page.clock.runFor(6000)
  await expect(track).not.toHaveAttribute('style', place!)
})

test('the older home page follows its subject, and its articles go on at the end', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages/index/index')
  const screen = phone.screen('pages/index/index')
  const articles = screen.locator('.material-list li')
  await expect(articles).toHaveCount(10)
  await screen.locator('.page-scroller').evaluate(scroller => scroller.scrollTo(0, scroller.scrollHeight))
  await expect(articles).toHaveCount(20)
  await screen.getByRole('tab', { name: '内科护理' }).click()
  await expect(articles).toHaveCount(10)

  await screen.locator('.index-navbar button').click()
  await screen.getByRole('button', { name: '医师资格' }).click()
  await screen.getByRole('button', { name: '临床执业医师' }).click()
  await expect(screen.locator('.index-navbar')).toHaveText('临床执业医师')

  await screen.getByRole('button', { name: '搜题' }).click()
  const search = phone.screen('pages1/searchTopic/searchTopic')
  await search.locator('.select-pop').click()
  await search.getByRole('button', { name: '护理考试' }).click()
  await search.getByRole('button', { name: '初级护师' }).click()
  await expect(search.locator('.select-pop')).toContainText('初级护师')
  await phone.goBack()
  await expect(screen.locator('.index-navbar')).toHaveText('初级护师')
})
