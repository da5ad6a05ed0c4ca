import { expect, test } from '../phone'

test('an account that signs in on a second phone leaves the first', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await expect.poll(() => phone.stored('user')).toMatchObject({ userID: '1001' })
  const second = await phone.another()
  await second.start({ as: 'student' })

  await expect(phone.page.getByText('该账号已在其他设备登录')).toBeVisible()
  await expect(phone.screen('pages/login/login')).toBeVisible()
  expect(await phone.stored('user')).toBeNull()
  expect(await second.stored('user')).toMatchObject({ id: 1001 })
})

test('a tapped notification opens its chat, or the questions that a teacher has answered', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const tap = (entity: object) => phone.do('tapNotification', { notification: JSON.stringify({ entity }) })
  await tap({ type: 'group', id: 8001, name: '护士资格冲刺1班' })
  await expect(phone.screen('pages1/groupChat/groupChat')).toBeVisible()
  await tap({ type: 'single', id: 185650, name: '答疑助手' })
  await expect(phone.screen('pages2/addQuestion/myQuestion')).toBeVisible()
})

test('a forced update in place restarts the app once, however often the service offers it', async ({
  phone,
  page,
  baseURL,
}) => {
  const url = `${baseURL}/service/packages/3.0.7`
  const data = { update: true, type: 2, force_type: 1, content: '', url }
  await phone.order({ path: 'index/version/index', times: 0, reply: { data } })
  let starts = 0
  page.on('request', request => (starts += Number(request.isNavigationRequest())))
  const offeredAgain = page.waitForResponse(reply => reply.url() === url && starts > 1)
  await phone.start()
  await (await offeredAgain).finished()
  await page.waitForTimeout(500)
  expect(starts).toBe(2)
  expect(await phone.stored('installedPackage')).toEqual({ name: '3.0.7', code: 3007 })
})

test('a forced full package can only be accepted, and takes the place of the app', async ({
  phone,
  page,
  baseURL,
}) => {
  const data = { update: true, type: 1, force_type: 1, content: '修复若干问题' }
  const url = `${baseURL}/service/packages/3.1.0`
  await phone.order({ path: 'index/version/index', reply: { data: { ...data, url } } })
  await phone.start()
  const dialog = page.getByRole('dialog').filter({ hasText: '新的版本已发布' })
  await expect(dialog).toContainText('修复若干问题')
  await expect(dialog.getByRole('button')).toHaveText(['确定'])
  const restarted = page.waitForEvent('load')
  await dialog.getByText('确定').click()
  await restarted
  expect(await phone.stored('installedPackage')).toEqual({ name: '3.1.0', code: 3100 })
})

test('a web page opens in the app and shares its link through it', async ({
  phone,
  page,
  context,
  baseURL,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.start()
  const address = `${baseURL}/service/web/checkin`
  await phone.do('openPage', `pages1/web_view/commonWbeView?urls=${address}`)
  const frame = page.locator('.web-frame iframe')
  await frame.hover() // waits until the page has slid in; a click within the frame would not
  await frame.contentFrame().getByText('分享给好友').click()
  const dialog = page.getByRole('dialog').filter({ hasText: '微信分享' })
  await expect(dialog).toContainText('前往微信分享好友')
  await dialog.getByText('确定').click()
  await phone.says('链接已复制，去粘贴给好友吧')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(`坚持21天领学习卡 ${address}`)
})

test('a web page cannot reach what the app has stored, nor run in its place', async ({ phone, page }) => {
  await phone.start()
  await phone.do('openPage', 'pages1/web_view/web_view?urls=javascript:document.title="taken"')
  await expect(phone.screen('pages1/web_view/web_view').locator('.web-frame')).toBeEmpty()
  await phone.do('openPage', `pages1/web_view/web_view?urls=${new URL('/service/web/checkin', page.url())}`)
  const web = page.frameLocator('.web-frame iframe').locator('body')
  await expect(web.evaluate(() => localStorage.length)).rejects.toThrow('sandboxed')
  expect(await page.title()).toBe('Quillon教育')
})

test('somebody who declined the privacy terms looks around as a visitor, until they agree', async ({
  phone,
  page,
}) => {
  await phone.start()
  await phone.do('declinePrivacy')
  const agree = page.getByText('退出游客模式')
  await expect(agree).toBeVisible()
  await page.getByLabel('关闭').click() // an advertisement
  await expect(page.getByRole('button', { name: '我的' })).toBeHidden()
  // Over a slow network a restart is ended neither by the history, which comes to rest, nor by a person's back.
  await page.route('/?device=*', () => {}, { times: 1 })
  await page.evaluate(() => {
    const goBack = () => history.state.depth && history.back() // at its beginning it would leave the app
    const back = () => setTimeout(goBack, 1500)
    addEventListener('beforeunload', back, { once: true })
  })
  for (const answer of ['暂不同意', '同意']) {
    await agree.click()
    await page.getByRole('dialog').getByRole('button', { name: answer, exact: true }).click()
  }
  await expect(page.getByRole('button', { name: '我的' })).toBeVisible()
})
