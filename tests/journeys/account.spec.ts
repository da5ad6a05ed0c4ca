import { choice, expect, test, type Phone } from '../phone'

/** Fills the form of the page on top, field by field. */
async function fill({ page }: Phone, fields: Record<string, string>): Promise<void> {
  const top = page.locator('.page[data-top]')
  for (const [placeholder, text] of Object.entries(fields)) await top.getByPlaceholder(placeholder).fill(text)
}

async function signIn(phone: Phone, mobile: string, password: string): Promise<void> {
  const login = phone.screen('pages/login/login')
  await login.getByRole('checkbox').click()
  await fill(phone, { 请输入手机号: mobile, 请输入密码: password })
  await login.getByText('立即登录').click()
}

test('register a number, sign in with it, and stay signed in', async ({ phone, page }) => {
  await phone.start({ link: 'quillon://pages/login/login' })
  const login = phone.screen('pages/login/login')
  await login.getByRole('button', { name: '注册' }).click()
  const register = login.getByText('立即注册')

  await register.click()
  await phone.says('请阅读并同意隐私政策和用户协议')
  await login.getByRole('checkbox').click()
  await fill(phone, { 请输入手机号: '13900000009', 请输入密码: 'secret1' })
  await register.click()
  await phone.says('请输入验证码')
  await login.getByText('获取验证码').click()
  await expect(login.getByText('s重新获取')).toBeVisible()
  await login.getByRole('button', { name: '登录' }).first().click()
  await login.getByRole('button', { name: '注册' }).click()
  await expect(login.getByText('s重新获取')).toBeVisible()

  // A wrong digit is corrected where it stands, and one too many pushes none out.
  const number = login.getByPlaceholder('请输入手机号')
  await number.fill('13980000009')
  await number.evaluate((field: HTMLInputElement) => field.setSelectionRange(4, 4))
  await page.keyboard.press('Backspace')
  await page.keyboard.type('05')
  await expect(number).toHaveValue('13900000009')

  await fill(phone, { 请输入验证码: '123456' })
  await register.click()
  await phone.says('注册成功')
  expect(await phone.stored('user')).toBeNull()

  await expect(login.getByPlaceholder('请输入手机号')).toHaveValue('13900000009')
  await expect(login.getByPlaceholder('请输入密码')).toHaveValue('secret1')
  await login.getByRole('checkbox').click()
  await login.getByText('立即登录').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()

  await phone.restart()
  await phone.open('pages/manage/manage')
  expect(await phone.stored('user')).toMatchObject({ mobile: '13900000009' })
})

test('a forgotten password is replaced, and success is said only when it is', async ({ phone, page }) => {
  await phone.start({ link: 'quillon://pages/login/login' })
  await phone.screen('pages/login/login').getByText('忘记密码').click()
  const reset = phone.screen('pages/editPassWord/editPassWord')
  const submit = reset.getByRole('button', { name: '修改密码' })
  await fill(phone, { 请输入手机号: '13800000001', 请输入新密码: 'newer12', 请确认新密码: 'newer13' })
  await reset.getByText('获取验证码').click()
  await fill(phone, { 请输入验证码: '123456' })
  await submit.click()
  await phone.says('两次输入的密码不一致')

  await fill(phone, { 请确认新密码: 'newer12' })
  await phone.order({ path: 'index/center/change_password', fail: 'drop' })
  await submit.click()
  await phone.says('网络不稳定，请重试')
  await page.route('**/center/change_password', async route => {
    const response = await route.fetch()
    await route.fulfill({ response, json: { code: 1, data: { msg: '操作成功' } } }) // usually only objections have words
  })
  await submit.click()
  await phone.says('修改密码成功')
  await expect(phone.screen('pages/login/login')).toBeVisible()
  await signIn(phone, '13800000001', 'newer12')
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('a sign-out or a deleted account leaves nothing for the next user', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const leaveThings = () =>
    page.evaluate(() => {
      for (const key of ['ptAddress', 'keywordClass', 'searchRrcord']) localStorage.setItem(key, '"private"')
      localStorage.setItem('mobile', '"13800000001"')
    })
  const expectNothing = async (number: string) => {
    const login = phone.screen('pages/login/login')
    await expect(login.getByPlaceholder('请输入手机号')).toHaveValue(number)
    for (const key of ['user', 'ptAddress', 'keywordClass', 'searchRrcord'])
      expect(await phone.stored(key), key).toBeNull()
  }

  await leaveThings()
  await phone.open('pages/set/set')
  await page.getByText('退出登录').click()
  await page.getByRole('button', { name: '确定' }).click()
  await expectNothing('13800000001')

  await signIn(phone, '13800000001', '123456')
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await leaveThings()
  await phone.open('pages/manage/manage')
  await page.getByText('注销账号').click()
  for (const name of ['确定注销', '狠心离开', '江湖再见']) await page.getByRole('button', { name }).click()
  await expectNothing('')
  await signIn(phone, '13800000001', '123456')
  await phone.says('手机号或密码错误')
})

test('signing in on a second phone ends the session on the first', async ({ phone, page }) => {
  const connected = page.waitForResponse(/messaging\/stream/)
  await phone.start({ as: 'student' })
  await connected

  const second = await phone.another()
  await second.start({ as: 'student' })

  await expect(page.getByText('该账号已在其他设备登录')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(phone.screen('pages/login/login')).toBeVisible()
  expect(await phone.stored('user')).toBeNull()
  expect(await second.stored('user')).toMatchObject({ id: 1001 })
  await second.page.context().close()
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('somebody who has to sign in again while they are busy goes on there', async ({ phone }) => {
  await phone.start({ as: 'newcomer' })
  await phone.do('openPage', 'pages3/examDetail/examDetail?chapter_id=10111')
  const practice = phone.screen('pages3/examDetail/examDetail')
  await choice(practice, /^B\b/).click()
  await practice.getByRole('button', { name: '提交答案' }).click()
  await phone.order({ path: 'third/examCollect/collect', reply: { code: 201 } })
  await practice.getByRole('button', { name: '收藏' }).click()
  await phone.fillSignIn('newcomer')
  await expect(practice.getByText('我的答案：B')).toBeVisible()
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})
