import { expect, test } from '../phone'

const chats = 'pages1/sessionList/index'
const member = 'pages1/userInfo/userInfo'

test('the list of chats follows what happens; what is pinned stays on top, what is deleted is gone', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', chats)
  const list = phone.screen(chats)
  const rows = list.locator('.conversation-row')
  const row = (name: string) => rows.filter({ has: page.getByRole('heading', { name }) })
  const write = (from: string, text: string) =>
    page.request.post('/service/control/message', { data: { from, to: '1001', text } })
  const choose = async (name: string, action: string) => {
    await row(name).hover()
    await page.mouse.down()
    const button = page.getByRole('button', { name: action, exact: true })
    await expect(button).toBeVisible()
    await page.mouse.up()
    await button.click()
  }

  await expect(rows.first()).toContainText('(置顶)护士资格冲刺2班')
  await write('2004', '加她了吗？')
  await expect(rows.nth(1)).toContainText(/单雨桐.*加她了吗？.*1/)

  await page.route('**/messaging/pinConversation', route => route.abort(), { times: 1 })
  await choose('陈晓', '置顶')
  await phone.says('网络不稳定，请重试')
  await choose('陈晓', '置顶')
  await expect(rows.first()).toContainText('(置顶)陈晓')
  await choose('单雨桐', '删除')
  await expect(row('单雨桐')).toHaveCount(0)

  await list.getByRole('button', { name: '切换会话' }).click()
  await page.getByRole('button', { name: '群聊会话' }).click()
  await expect(row('陈晓')).toHaveCount(0)
  const search = list.getByPlaceholder('搜索会话')
  await search.fill('单雨')
  await search.press('Enter')
  await expect(rows.first()).toContainText('冲刺2班')
  await write('2004', '还在吗？')
  await row('单雨桐').click()
  await expect(page.locator('[data-top] .bubble')).toHaveText(['还在吗？'])
  await phone.goBack()
  await search.fill('')
  await expect(row('单雨桐')).toHaveCount(0)

  await phone.restart()
  await phone.do('openPage', chats)
  await expect(row('冲刺1班')).toContainText('[有人@我]周老师:@林小雨')
  await expect(row('陈晓'), 'the phone remembers what the person wants to see').toHaveCount(0)
})

test('a teacher leads a class: its notice, who may speak, and for how long one may not', async ({
  phone,
  page,
}) => {
  test.slow() // two phones
  await phone.start({ as: 'teacher' })
  const student = await phone.another()
  await student.start({ as: 'student' })
  await student.do('openPage', 'pages1/groupChat/groupChat?id=GROUP8001&toid=8001&name=冲刺班')
  const box = student.page.getByLabel('消息')
  await expect(box).toBeEnabled()

  await phone.do('openPage', 'pages1/groupInfo/groupInfo?id=8001')
  await page.getByText('每周三、周五晚八点直播').click()
  const notice = page.getByPlaceholder('请输入群公告')
  await notice.fill('周五改到七点')
  const confirm = page.getByRole('button', { name: '确认' })
  await page.route('**/messaging/updateGroupProfile', route => route.abort(), { times: 1 })
  await confirm.click()
  await phone.says('网络不稳定，请重试')
  await expect(notice).toHaveValue('周五改到七点')
  await phone.loseReply('messaging/updateGroupProfile') // the class has heard of it, and must not twice
  await confirm.click()
  await expect(notice).toBeHidden()
  await expect(student.page.getByText('周五改到七点')).toBeVisible()

  const all = page.getByRole('switch', { name: '全员禁言' })
  await all.click()
  await expect(box).toHaveAttribute('placeholder', '全体禁言中')
  await all.click()
  await expect(box).toBeEnabled()

  await page.getByRole('button', { name: '查看更多成员' }).click()
  const search = page.getByPlaceholder('搜索群成员')
  await search.fill('小雨')
  const found = phone.replied('index/im/search_student')
  await search.press('Enter')
  await found
  await page.getByRole('button', { name: '林小雨' }).click()
  await expect(phone.screen(member)).toContainText('用户ID: 1001')
  await page.getByRole('button', { name: '设置禁言时间' }).click()
  await page.getByRole('button', { name: '1个小时' }).click()
  await phone.says('已对该成员禁言1个小时')
  await expect(box).toHaveAttribute('placeholder', '禁言中')

  await student.page.getByRole('button', { name: '群信息' }).click()
  await student.page.getByRole('button', { name: '助教小赵' }).click()
  await expect(student.page.getByRole('button', { name: '发送消息' })).toBeVisible()
  await expect(student.page.getByText('设置禁言时间')).toBeHidden()
  await student.page.context().close()
})

test('the files of a class are looked through by kind, name and day', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/groupInfo/groupFiles?id=8001')
  const files = phone.screen('pages1/groupInfo/groupFiles').locator('li')
  await expect(files).toHaveCount(21)
  await files.last().scrollIntoViewIfNeeded()
  await expect(files).toHaveCount(22)

  const answer = await phone.hold('index/file/file_list')
  await page.getByRole('tab', { name: '视频' }).click()
  await page.getByRole('tab', { name: '其他' }).click()
  await expect(files).toHaveText([/无菌技术讲义.pdf/])
  await answer()
  await expect(files).toHaveText([/无菌技术讲义.pdf/])

  await page.getByPlaceholder('请输入搜索内容').fill('心')
  await page.getByRole('tab', { name: '图片' }).click()
  await expect(files).toHaveText([/心电图练习/, /心脏的结构/])
  await page.getByPlaceholder('请输入搜索内容').fill('')
  await page.getByRole('button', { name: '选择日期' }).click()
  await page.locator('.van-calendar__selected-day').click() // today
  await expect(files.filter({ hasText: '体温单' })).toHaveCount(0)
  await expect(files.first()).toContainText('基础护理学思维导图')
  await page.getByRole('button', { name: '清除日期' }).click()
  await expect(files).toHaveCount(21)
})
