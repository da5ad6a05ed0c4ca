import type { Locator } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

const group = 'pages1/groupChat/groupChat'
const single = 'pages1/SingleChat/SingleChat'

async function say(phone: Phone, text: string): Promise<void> {
  const box = phone.page.locator('[data-top]').getByLabel('消息')
  await box.fill(text)
  await box.press('Enter')
}

const bubble = (phone: Phone, text: string) => phone.page.locator('[data-top] .bubble', { hasText: text })

/** Chooses from what a long press on a message offers. */
async function choose(phone: Phone, message: Locator, action: string): Promise<void> {
  await message.hover()
  await phone.page.mouse.down()
  const button = phone.page.getByRole('button', { name: action, exact: true })
  await expect(button).toBeVisible()
  await phone.page.mouse.up()
  await button.click()
}

test('a class hears each other, also after a time without a network; what was not sent is sent once', async ({
  phone,
  page,
}) => {
  test.slow() // two phones
  // Nobody has to do anything about them.
  for (const path of ['index/center/im', 'im/index/login', 'messaging/getMessageList'])
    await phone.loseReply(path)
  await phone.start({ as: 'student' })
  const teacher = await phone.another()
  await teacher.start({ as: 'teacher' })
  for (const one of [phone, teacher]) {
    await one.do('openPage', `${group}?id=GROUP8001&toid=8001&name=冲刺班`)
    await expect(bubble(one, '今晚的直播是几点？')).toBeInViewport()
  }

  await phone.do('cutNetwork', true)
  await say(phone, '老师，滴速怎么算？')
  await expect(page.getByLabel('重新发送')).toBeVisible()
  await say(teacher, '看第三页')
  // At the end of a tunnel the first attempt to connect often fails.
  await page.route('**/messaging/stream*', route => route.abort(), { times: 1 })
  await phone.do('cutNetwork', false)
  await expect(bubble(phone, '看第三页')).toBeVisible()

  // The service has taken it, and the reply is lost.
  await phone.loseReply('messaging/sendMessage')
  await bubble(phone, '滴速').click()
  await expect(bubble(teacher, '滴速')).toBeVisible()
  await expect(page.getByLabel('重新发送')).toBeHidden()
  await expect(bubble(phone, '滴速')).toHaveCount(1)
  await expect(bubble(teacher, '滴速')).toHaveCount(1)

  await choose(teacher, bubble(teacher, '滴速'), '撤回')
  await expect(bubble(teacher, '滴速')).toBeHidden()
  await expect(bubble(phone, '滴速')).toBeHidden()
  await choose(phone, bubble(phone, '看第三页'), '撤回')
  await phone.says('权限不足，仅管理员和群主可撤回')

  // The app tries twice, and then looks.
  for (const path of ['sendMessage', 'sendMessage', 'getMessageList'])
    await phone.loseReply(`messaging/${path}`)
  await say(phone, '发错了')
  await expect(page.getByLabel('重新发送')).toBeVisible()
  await phone.do('cutNetwork', true)
  await choose(phone, bubble(phone, '发错了'), '删除')
  await expect(bubble(phone, '发错了')).toBeHidden()
  await expect(bubble(teacher, '发错了')).toBeVisible()
  await phone.restart()
  await expect(bubble(teacher, '发错了'), 'nobody keeps what was deleted').toBeHidden()

  await teacher.page.context().close()
})

test('a teacher hands a message on to members of a class, who get it one to one', async ({ phone, page }) => {
  test.slow() // two phones
  await phone.start({ as: 'teacher' })
  const student = await phone.another()
  await student.start({ as: 'student' })
  const entity = { name: '周老师', id: 1003, type: 'single' }
  await student.do('tapNotification', { notification: JSON.stringify({ entity }) })
  await expect(student.page.getByRole('heading', { name: '周老师', exact: true })).toBeVisible()

  await phone.do('openPage', `${group}?id=GROUP8001&toid=8001&name=冲刺班`)
  await choose(phone, bubble(phone, '今晚的直播是几点？'), '转发')
  const confirm = page.getByRole('button', { name: '确定转发' }).last()
  await confirm.click()
  await phone.says('请选择转发对象')
  await page.getByRole('tab', { name: '我的班级' }).click()
  await page.getByRole('button', { name: '选择成员' }).first().click()
  await page.getByRole('checkbox', { name: '林小雨' }).click()
  await confirm.click()
  await expect(page.getByRole('dialog').last()).toContainText('是否发送到:林小雨')
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(page.getByText('转发成功')).toBeVisible()
  await phone.goBack()
  await expect(phone.screen(group)).toBeVisible()

  await expect(bubble(student, '今晚的直播是几点？')).toBeInViewport()
  await phone.do('openPage', `${single}?id=C2C1001&toid=1001`)
  await expect(page.getByRole('heading', { name: '林小雨(在线)' })).toBeVisible()
  await choose(phone, bubble(phone, '今晚的直播是几点？'), '撤回')
  await expect(page.getByText('你撤回了一条消息')).toBeVisible()
  await expect(student.page.getByText('对方撤回了一条消息')).toBeVisible()
  await student.page.context().close()
})

for (const { name, chat, from, to } of [
  { name: 'a group', chat: `${group}?id=GROUP8001&toid=8001&name=冲刺班`, from: '2001', to: '8001' },
  { name: 'two people', chat: `${single}?id=C2C1003&toid=1003`, from: '1003', to: '1001' },
])
  test(`what is read in a chat of ${name} keeps its place, whatever comes and goes`, async ({
    phone,
    page,
  }) => {
    await phone.start({ as: 'student' })
    const write = (text: string) =>
      page.request.post('/service/control/message', { data: { from, to, text } })
    for (let n = 1; n <= 30; n++) await write(`第${n}条`)
    await phone.do('openPage', chat)
    await expect(bubble(phone, '第30条')).toBeInViewport()
    const scroller = page.locator('[data-top] .page-scroller')
    await scroller.evaluate(element => element.scrollTo(0, 0))
    const bubbles = page.locator('[data-top] .bubble')
    const text = (await bubbles.first().textContent())!
    const count = await bubbles.count()
    const before = await bubble(phone, text).boundingBox()
    const place = () => bubble(phone, text).boundingBox()

    await page.mouse.move(200, 300)
    await page.mouse.down()
    await page.mouse.move(200, 560, { steps: 5 })
    await page.mouse.up()
    await expect.poll(() => bubbles.count()).toBeGreaterThan(count)
    expect(await place()).toEqual(before)

    await phone.do('cutNetwork', true)
    await write('还有一条')
    const back = phone.replied('messaging/getMessageList')
    await phone.do('cutNetwork', false)
    await back
    await expect(bubble(phone, '还有一条')).toBeAttached()
    expect(await place()).toEqual(before)

    await phone.do('openPage', 'pages/aboutMe/aboutMe')
    const again = phone.replied('messaging/getMessageList')
    await phone.goBack()
    await again
    expect(await place()).toEqual(before)
    await say(phone, '好的')
    await expect(bubble(phone, '好的')).toBeInViewport()
  })
