import type { Route } from '@playwright/test'
import { expect, test } from '../phone'

const mine = 'pages/tabbar/mine'

test('the mine tab tells who is signed in and opens every entry', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.getByRole('button', { name: '我的' }).click()
  const tab = phone.screen(mine)
  await expect(tab.getByText('林小雨')).toBeVisible()
  await tab.getByText('138****0001').click()
  await expect(tab.getByText('13800000001')).toBeVisible()

  for (const [entry, unread, route] of [
    ['我的订单', 0, 'pages2/ptGoodsDetail/order'],
    ['我的下载', 0, 'pages1/video_list/videoDown'],
    ['我的答疑', 1, 'pages2/addQuestion/myQuestion'],
    ['建议反馈', 1, 'pages2/complaint/complaint'],
    ['常见问题', 0, 'pages3/customerService/customerService'],
    ['优惠券/激活码', 0, 'pages3/couponList/couponList'],
    ['关于我们', 0, 'pages/aboutMe/aboutMe'],
    ['功能设置', 0, 'pages/set/set'],
    ['编辑个人资料', 0, 'pages2/userinfo/userinfo'],
  ] as const) {
    const button = tab.getByRole('button', { name: entry })
    await expect(button.getByLabel('未读')).toHaveCount(unread)
    await button.dblclick()
    await expect(phone.screen(route)).toBeVisible()
    await phone.goBack()
    await expect(tab).toBeVisible()
  }

  await tab.getByRole('button', { name: '联系客服' }).click()
  await phone.goBack()
  await expect(page.getByText('扫码添加')).toBeHidden()
  await tab.getByRole('button', { name: '联系客服' }).click()
  await page.getByText('扫码添加').click()
  await expect(page.getByAltText('客服二维码')).toBeVisible()
  await phone.goBack()
  await expect(page.getByAltText('客服二维码')).toBeHidden()
  await expect(tab).toBeVisible()

  await phone.do('cutNetwork', true)
  await tab.getByRole('button', { name: '我的下载' }).click()
  await expect(phone.screen('pages1/video_list/videoDown')).toBeVisible()
})

test('whoever signs in over the living tab meets nothing of the person before', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.getByRole('button', { name: '我的' }).click()
  const tab = phone.screen(mine)
  await expect(tab.getByText('138****0001')).toBeVisible()

  await phone.do('openPage', 'pages/login/login')
  const login = phone.screen('pages/login/login')
  await login.getByPlaceholder('请输入手机号').fill('13800000002')
  await login.getByPlaceholder('请输入密码').fill('123456')
  await login.getByRole('checkbox').click()
  await phone.order({ path: 'index/center/index', fail: 'drop', times: 0 })
  await login.getByText('立即登录').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await page.getByRole('button', { name: '我的' }).click()
  await expect(tab.getByText('新同学')).toBeVisible()
  await expect(tab.getByText('138****0001')).toBeHidden()
})

test('a new avatar and name outlast the session and a restart, a lost picture is told', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await page.getByRole('button', { name: '我的' }).click()
  await phone.screen(mine).getByText('林小雨').click()
  const profile = phone.screen('pages2/userinfo/userinfo')
  const avatar = profile.getByAltText('头像')
  await expect(avatar).toBeVisible() // until then there is nothing to change

  await phone.order({ path: 'index/base/upload', fail: 'drop' })
  await profile.getByText('我的头像').click()
  await phone.choosePictures(1, () => page.getByText('知道了').click())
  await phone.says('上传失败请重试！')
  await expect(avatar).toHaveAttribute('src', '/static/logo.png')
  await phone.choosePictures(1, () => profile.getByText('我的头像').click())
  await expect(avatar).toHaveAttribute('src', /\/service\/files\//)

  await profile.getByLabel('我的昵称').fill('小雨同学')
  await phone.order({ path: 'index/center/edit', reply: { code: 201 } })
  await profile.getByText('保存').click()
  await phone.fillSignIn('student')
  await expect(profile.getByLabel('我的昵称')).toHaveValue('小雨同学')
  await expect(avatar).toHaveAttribute('src', /\/service\/files\//)
  await phone.order({ path: 'index/center/edit', fail: 'drop' })
  await profile.getByText('保存').click()
  await page.waitForTimeout(2500)
  await expect(profile).toBeVisible()
  await profile.getByText('保存').click()
  await phone.says('保存成功')
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()

  await phone.restart()
  await page.getByRole('button', { name: '我的' }).click()
  await expect(phone.screen(mine).getByText('小雨同学')).toBeVisible()
  const picture = phone.screen(mine).locator('.avatar')
  await expect(picture).toHaveAttribute('src', /\/service\/files\//)
  await expect(picture).toHaveJSProperty('naturalWidth', 1)
})

test('saving asks for a missing number first, and keeps what was typed', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const info = { id: 1001, nickname: '林小雨', avatar: '', mobile: '' }
  await phone.order({ path: 'index/center/index', reply: { data: { info } } })
  await phone.open('pages2/userinfo/userinfo')
  const profile = phone.screen('pages2/userinfo/userinfo')
  await profile.getByLabel('我的昵称').fill('小雨同学')
  await profile.getByText('保存').click()
  const number = profile.getByPlaceholder('请输入手机号')
  await number.fill('1390000000')
  await profile.getByText('确认').click()
  await phone.says('请输入正确手机号')
  await number.fill('13900000007')
  await profile.getByText('确认').click()
  await expect(page.getByText('绑定成功')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(profile.getByText('139****0007')).toBeVisible()
  await expect(profile.getByLabel('我的昵称')).toHaveValue('小雨同学')
})

test('settings are kept, and clearing the cache costs neither answers nor the session', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await page.evaluate(async () => {
    localStorage.setItem('exam3Cache1001', '{"practice":[{"chapter_id":"7"}]}')
    await (await caches.open('files')).put('/picture', new Response('x'.repeat(1536)))
  })
  await phone.open('pages/set/set')
  const settings = phone.screen('pages/set/set')
  const row = (title: string) => settings.locator('.row').filter({ hasText: title })

  await row('夜间模式').getByRole('switch').click()
  await row('开启消息提示音').getByRole('switch').click()
  await row('切换播放模式').click()
  await settings.getByText('优越模式').click()
  await expect(row('切换播放模式')).toContainText('优越模式')
  await row('解绑设备').click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(row('解绑设备')).toContainText('待审核')
  await expect(row('清除缓存')).toContainText('1.50KB')
  await row('清除缓存').click()
  await page.getByRole('button', { name: '确定' }).click()
  await phone.says('缓存清理完成')
  await expect(row('清除缓存')).not.toContainText('KB')
  await row('检测更新').click()
  await phone.says('当前已是最新版本')

  await row('做题练习文字调整').click()
  const sizes = phone.screen('pages/fontsize/fontsize')
  await sizes.getByText('很大').click()
  await expect(sizes.getByText('【解析】')).toHaveCSS('font-size', '22px')
  await sizes.getByText('确定').click()
  await page.getByText('好的').click()
  await expect(settings).toBeVisible()

  await phone.restart()
  await expect(page.locator('.app')).toHaveClass(/darkPage/)
  for (const [key, value] of Object.entries({
    theme: 'dark',
    imAudio: true,
    videoTypePlay: 3,
    diyFontSize: { fontSize: 22, lineHeight: 28 },
    exam3Cache1001: expect.objectContaining({ practice: [{ chapter_id: '7' }] }),
    user: expect.objectContaining({ id: 1001 }),
  }))
    expect(await phone.stored(key), key).toEqual(value)
})

test('eight taps on the logo switch the performance mode on', async ({ phone, page }) => {
  await phone.start()
  await phone.open('pages/aboutMe/aboutMe')
  const about = phone.screen('pages/aboutMe/aboutMe')
  const logo = about.getByAltText('Quillon教育')
  for (let tap = 1; tap < 8; tap++) await logo.click()
  await expect(about.getByText('性能模式')).toBeHidden()
  await logo.click()
  await about.getByText('性能模式').click()
  expect(await phone.stored('performance')).toBe(true)
  await page.getByRole('button', { name: '确定' }).click()
  await expect(about.getByText('性能模式')).toBeHidden()
  expect(await phone.stored('performance')).toBe(false)
})

test('a code is redeemed once and stands in the records, whatever gets lost', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages/user_code/user_code')
  const redeem = phone.screen('pages/user_code/user_code')
  const code = redeem.getByPlaceholder('兑换码需要从自己的辅导老师那里获取')
  const send = redeem.getByText('立即领取')
  await expect(redeem.getByText('暂无领取记录')).toBeVisible()

  await code.fill('  ')
  await send.click()
  await phone.says('请输入兑换码')
  for (const outcome of ['领取成功', '领取失败']) {
    await page.waitForTimeout(1000)
    await code.fill(' HUKAO2026 ')
    await send.dblclick()
    await expect(redeem.getByRole('heading', { name: outcome })).toBeVisible()
    await expect(page.locator('.toast')).toBeHidden()
    await redeem.getByRole('button', { name: '确定' }).click()
    await expect(redeem.getByText('邀请人：周老师')).toHaveCount(1)
    await expect(code).toHaveValue('')
  }
  expect(await phone.stored('userCode')).toBe(true)

  // The service takes the next one; its reply is lost, and both looks for it, too. Then the app is closed.
  const loseAll = async (route: Route) => {
    await route.fetch()
    for (let looks = 0; looks < 2; looks++) await phone.loseReply('center/code_use_record_v2*')
    await route.abort()
  }
  await page.route('**/center/use_code', loseAll, { times: 1 })
  await page.waitForTimeout(1000)
  await code.fill('SISHU2026')
  await send.click()
  await phone.says('网络不稳定，请重试')
  await expect(code).toHaveValue('SISHU2026')
  await phone.restart()
  await phone.open('pages/user_code/user_code')
  await code.fill('SISHU2026')
  await send.click()
  await expect(redeem.getByRole('heading', { name: '领取成功' })).toBeVisible()
  await expect(redeem.getByText('邀请人：')).toHaveCount(2)
})

test('feedback goes out with all its pictures, or not at all', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages/feedback/feedback')
  const feedback = phone.screen('pages/feedback/feedback')
  const send = feedback.getByText('立即提交')
  await send.click()
  await phone.says('请输入反馈内容')
  await feedback.getByPlaceholder('请输入您的反馈内容').fill('夜间模式下看不清解析')
  await feedback.getByPlaceholder('请输入联系电话').fill('1380000000')
  await send.click()
  await phone.says('请输入正确格式的联系电话')
  await feedback.getByPlaceholder('请输入联系电话').fill('13800000001')

  const add = () => feedback.getByLabel('添加图片').click()
  await phone.order({ path: 'index/base/upload', fail: 'drop' })
  await phone.choosePictures(2, add)
  await phone.says('上传失败请重试！')
  await expect(feedback.getByText('1/6')).toBeVisible()
  await phone.choosePictures(1, add)
  await expect(feedback.getByText('2/6')).toBeVisible()

  const sent = page.waitForRequest(/center\/feedback/)
  await send.dblclick()
  expect((await sent).postDataJSON()).toMatchObject({
    images: expect.stringMatching(/^\/files\/.+,\/files\/.+$/),
  })
  await phone.says('反馈成功')
  await expect(feedback).toBeHidden()
})
