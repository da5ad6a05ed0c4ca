import { expect, test, type Phone } from '../phone'
import { answer, handIn, openCard } from '../questionCard'

/** Starts on one of the tabs, without the guides of a first visit. */
async function startAt(phone: Phone, tab: '课程' | '学习', as: 'student' | 'newcomer') {
  await phone.order({ path: 'third/index/guide', times: 0, reply: { data: { guides: [] } } })
  await phone.start({ as })
  await openTab(phone, tab)
  return phone.screen(tab === '课程' ? 'pages/tabbar/study' : 'pages/tabbar/study1')
}

const openTab = (phone: Phone, name: string) => phone.page.locator('.tab-bar').getByText(name).click()

/** Opens the study centre past what it explains and reminds of. */
async function startAtDesk(phone: Phone) {
  const desk = await startAt(phone, '学习', 'student')
  await desk.locator('.chat-guide').click()
  await desk.locator('.study-plan').getByRole('button', { name: '我知道了' }).click()
  return desk
}

async function scrollToEnd(phone: Phone): Promise<void> {
  await phone.page.mouse.move(200, 500)
  await phone.page.mouse.wheel(0, 20_000)
}

test('featured courses go on at the end, past a page that failed, with none missing or doubled', async ({
  phone,
  page,
}) => {
  const screen = await startAt(phone, '课程', 'student')
  const titles = screen.locator('.course-card h3')
  await expect(titles).toHaveCount(22)
  await phone.order({ path: 'third/classes/course_list', fail: 'drop' })
  await scrollToEnd(phone)
  // A click of the test's own would scroll first, and scrolling loads the list as well.
  await screen.getByText('加载失败，点击重试').dispatchEvent('click')
  await expect(titles).toHaveCount(23)
  const seen = await titles.allTextContents()
  expect(new Set(seen).size).toBe(23)

  await page.mouse.wheel(0, -300)
  await scrollToEnd(phone)
  await phone.says('没有更多数据了')
})

test('the course tab begins where the service wants, unless something else is chosen first', async ({
  phone,
}) => {
  const first = { path: 'third/course/goods_config', reply: { data: { default_type: 2 } } }
  await phone.order(first)
  const screen = await startAt(phone, '课程', 'student')
  await expect(screen.getByRole('tab', { name: '精品班次' })).toHaveAttribute('aria-selected', 'true')
  await expect(screen.locator('.goods-card')).toHaveCount(20)

  await phone.order(first)
  const answer = await phone.hold(first.path)
  await phone.restart()
  await openTab(phone, '课程')
  await screen.getByRole('tab', { name: '我的课程' }).click()
  await answer()
  await expect(screen.getByRole('tab', { name: '我的课程' })).toHaveAttribute('aria-selected', 'true')
})

test('a late reply stays with the segment that asked', async ({ phone }) => {
  const screen = await startAt(phone, '课程', 'student')
  const answer = await phone.hold('index/classes/more_classes')
  await screen.getByRole('tab', { name: '精品班次' }).click()
  await screen.getByRole('tab', { name: '推荐商品' }).click()
  await screen.getByRole('tab', { name: '书籍' }).click()
  await expect(screen.locator('.goods-card')).toHaveCount(3)
  await answer()
  await expect(screen.locator('.goods-card')).toHaveCount(3)

  await screen.locator('.goods-card').first().dblclick()
  await expect(phone.screen('pages3/productGoods/productGoods')).toBeVisible()
  await phone.goBack()
  await expect(screen).toBeVisible()
  await screen.getByRole('tab', { name: '精品班次' }).click()
  await expect(screen.locator('.goods-card')).toHaveCount(20)
})

test('a newcomer is asked for a subject, and both tabs follow the choice', async ({ phone }) => {
  const courses = await startAt(phone, '课程', 'newcomer')
  await expect(courses.getByText('护士资格基础知识精讲课')).toBeVisible()

  await openTab(phone, '学习')
  await phone.says('请先选择考试学科')
  const desk = phone.screen('pages/tabbar/study1')
  await desk.getByRole('button', { name: '医师资格' }).click()
  await desk.getByRole('button', { name: '临床执业医师' }).click()
  await expect(desk.getByText('请选择你的考试')).toBeHidden()
  await expect(desk.getByText('这里空空如也～')).toBeVisible()

  await openTab(phone, '课程')
  await expect(courses.getByText('临床执业医师基础知识精讲课')).toBeVisible()
})

test('the plan reminds of what is still to be done today, and another plan can be chosen', async ({
  phone,
}) => {
  const desk = await startAt(phone, '学习', 'student')
  await desk.locator('.chat-guide').click()
  const plan = desk.locator('.study-plan')
  await expect(plan.locator('li b:first-child')).toHaveText(['07:30', '08:00', '20:00'])
  await plan.getByText('08:00').click()
  await expect(plan).toBeVisible()

  await plan.getByRole('button', { name: '30天冲刺计划' }).click()
  await desk.getByRole('button', { name: '90天系统计划' }).click()
  await expect(plan.getByRole('button', { name: '90天系统计划' })).toBeVisible()
  expect(await phone.stored('curPlanName')).toBe('90天系统计划')
  await plan.getByText('07:30').click()
  await expect(phone.screen('pages1/video_list/video_look')).toBeVisible()
  expect(await phone.query()).toEqual({ course_id: '11018', chapter_id: '110181' })

  await phone.goBack()
  await expect(desk).toBeVisible()
  await expect(plan).toBeHidden()
})

test('each course opens by its kind, and one that expired where it is bought again', async ({ phone }) => {
  const desk = await startAtDesk(phone)
  await desk.getByRole('button', { name: '去续费' }).click()
  await expect(phone.screen('pages1/index/goodsDetail/goodsDetail')).toBeVisible()
  await phone.goBack()

  await desk.getByRole('tab', { name: '我的题库' }).click()
  for (const [title, route] of [
    ['专业实务', 'pages1/topic_list/topic_list'],
    ['直播课', 'pages1/video_list/video_list'],
    ['章节数:8章', 'pages1/books/books'],
  ] as const) {
    await desk.locator('.held-course', { hasText: title }).first().click()
    await expect(phone.screen(route)).toBeVisible()
    await phone.goBack()
  }
  await desk.getByRole('tab', { name: '单节课程' }).click()
  await expect(desk.locator('.held-course')).toHaveCount(1)
})

test('what was done shows wherever it is told of as soon as the person is back', async ({ phone, page }) => {
  const desk = await startAtDesk(phone)
  await desk.getByText('我的题库').click()
  await expect(desk.getByText('已做练习：8/2078')).toBeVisible()

  await phone.do('openPage', 'pages1/topic_list/unfold_list?id=101')
  const bank = phone.screen('pages1/topic_list/unfold_list')
  await expect(bank.getByText('练习：6/33').first()).toBeVisible()
  await openCard(phone)
  await answer(phone, '4', 'B')
  await handIn(phone)
  await expect(page.getByText('对错明细')).toBeVisible()
  await phone.goBack()
  await phone.goBack()
  await expect(bank.getByText('练习：7/33').first()).toBeVisible()
  await phone.goBack()
  await expect(desk.getByText('已做练习：9/2078')).toBeVisible()
})

test('a member of a class without a number is asked for it', async ({ phone, page }) => {
  const desk = await startAtDesk(phone)
  await expect(desk.getByText('我的班级')).toBeVisible()
  const info = { id: 1001, mobile: '', today_num: 40, week_num: 40, study_num: 1, svip: 0, im_guide: 0 }
  await phone.order({ path: 'index/center/index', times: 0, reply: { data: { info } } })
  await openTab(phone, '课程')
  await expect(phone.screen('pages/tabbar/study')).toBeVisible()
  await openTab(phone, '学习')
  await expect(desk.getByText('学习大师')).toBeVisible()
  await page.getByRole('button', { name: '完善信息' }).click()
  await expect(phone.screen('pages2/userinfo/userinfo')).toBeVisible()
})

test('a burst of messages is summed up, and the service asked for nothing', async ({ phone, page }) => {
  await page.clock.install()
  const desk = await startAtDesk(phone)
  const group = desk.locator('.small-chat-card', { hasText: '班级' })
  await expect(group).toContainText('2')
  await page.waitForTimeout(500)
  let reads = 0
  page.on('request', request => request.url().includes('/messaging/') && reads++)

  // The app's time stands still meanwhile, so that a slow machine still makes it a burst.
  await page.clock.pauseAt(Date.now() + 10_000)
  reads = 0
  const say = (to: string) =>
    page.request.post('/service/control/message', { data: { from: '2001', to, text: '在吗？' } })
  await Promise.all(Array.from({ length: 50 }, (_, index) => say(index % 2 ? '8001' : '8002')))
  await page.waitForTimeout(500)
  await page.clock.resume()
  await expect(group).toContainText('27')
  await page.waitForTimeout(500)
  expect(reads).toBe(0)
})

test('an exclusive live class opens with its password only', async ({ phone }) => {
  const desk = await startAtDesk(phone)
  await desk.getByText('立即观看').click()
  const password = desk.getByPlaceholder('请输入直播间密码')
  await password.fill('000000')
  await desk.getByRole('button', { name: '确认' }).click()
  await expect(desk.getByText('密码无效 请重新输入')).toBeVisible()
  await password.fill('123456')
  await password.press('Enter')
  await expect(phone.screen('pages2/liveDetail/liveDetail')).toBeVisible()
  const { liveData } = (await phone.query()) as Record<string, string>
  expect(JSON.parse(liveData!)).toMatchObject({ id: 1 })
  expect(await phone.stored('live_play_data')).toMatchObject({ live_status: 1, cover: expect.any(String) })
  await phone.goBack()
  await expect(password).toBeHidden()
})

test('people without chats see offers, and book the floating live class', async ({ phone, page }) => {
  // Had they a subject by the time that the plan comes, it would remind them of it.
  const plans = Promise.all(['study/plan', 'studyV2/plan'].map(path => phone.replied(`index/${path}`)))
  const desk = await startAt(phone, '学习', 'newcomer')
  await plans
  await desk.getByRole('button', { name: '护理考试' }).click()
  await desk.getByRole('button', { name: '护士资格' }).click()
  await desk.getByText('考试指导用书').click()
  await expect(phone.screen('pages1/index/goodsDetail/productDetail')).toBeVisible()
  expect(await phone.query()).toEqual({
    id: '301',
    type: '2',
    goodsType: '3',
    fromAdType: '7',
    adId: '72',
    sce: 'study-2',
  })
  const recommend = await phone.hold('index/liveV2/recommend')
  await phone.goBack()

  const answer = await phone.hold('index/liveV2/appointment')
  await desk.getByRole('button', { name: '立即预约' }).dblclick()
  await answer()
  await phone.says('预约成功')
  await recommend() // from before the booking
  await expect(desk.getByRole('button', { name: '取消预约' })).toBeVisible()

  const card = desk.locator('.floating-button')
  await card.hover()
  await page.mouse.down()
  await page.mouse.move(60, 700, { steps: 5 })
  await page.mouse.up()
  await expect.poll(async () => (await card.boundingBox())!.x).toBe(0)
  await expect(desk).toBeVisible()
  await desk.getByRole('button', { name: '收起' }).click()
  await desk.getByRole('button', { name: '直播', exact: true }).last().click()
  await expect(desk.getByRole('button', { name: '取消预约' })).toBeVisible()
})

test('the mock exam is told who is signed in now, not who was', async ({ phone, page }) => {
  const desk = await startAtDesk(phone)
  const reply = await page.request.post('/service/index/authorize/mobile_v2', {
    data: { mobile: '13800000001', password: '123456' },
  })
  const { token } = ((await reply.json()) as { data: { info: { token: string } } }).data.info
  await page.evaluate(token => {
    const user = JSON.parse(localStorage.getItem('user')!)
    localStorage.setItem('user', JSON.stringify({ ...user, token }))
    dispatchEvent(new StorageEvent('storage', { key: 'user' }))
  }, token)
  await desk.getByRole('button', { name: '人机模拟' }).click()
  await expect(phone.screen('pages1/web_view/machineSimulation_webview')).toBeVisible()
  expect(await phone.query()).toEqual({ urls: expect.stringMatching(`#/\\?token=${token}$`) })
})

test('the course tab is drawn again once the older study page is left', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages/study/study')
  const older = phone.screen('pages/study/study')
  await older.locator('.chat-guide').click()
  await expect(older.locator('.held-course').first()).toBeVisible()
  await older.getByRole('button', { name: '交流' }).click()
  await expect(phone.screen('pages/tabbar/exchange')).toBeVisible()
  await phone.goBack()

  await older.getByRole('button', { name: '首页' }).click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await openTab(phone, '课程')
  await expect(phone.screen('pages/tabbar/study').locator('.course-card').first()).toBeVisible()
})

test('news are read by category, with the featured ones in the carousel', async ({ phone }) => {
  await phone.start()
  await phone.do('openPage', 'pages/tabbar/information')
  const news = phone.screen('pages/tabbar/information')
  const articles = news.locator('article:visible')
  await expect(news.locator('.van-swipe-item')).toHaveCount(5)
  await expect(articles).toHaveCount(10)
  await scrollToEnd(phone)
  await expect(articles).toHaveCount(11)
  await articles.last().click()
  await expect(phone.screen('pages2/informationDetail/informationDetail')).toBeVisible()
  expect(await phone.query()).toEqual({ page: '2', cate_id: '0', curId: '16' })
  await phone.goBack()

  const answer = await phone.hold('index/information/list')
  await news.getByRole('tab', { name: '备考经验' }).click()
  await news.getByRole('tab', { name: '政策解读' }).click()
  await expect(news.getByText('这里空空如也～')).toBeVisible()
  await answer()
  await expect(articles).toHaveCount(0)
  const list = [{ id: 1, name: '考试动态' }]
  await phone.order({ path: 'index/information/category', times: 0, reply: { data: { list } } })
  await phone.do('background')
  await phone.do('foreground')
  await expect(news.getByRole('tab')).toHaveCount(1)
  await expect(articles).toHaveCount(2)
})
