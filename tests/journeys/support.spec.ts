import { expect, test } from '../phone'

test('a complaint that has arrived without a reply is not filed twice', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/complaint/complaint')
  const reports = phone.screen('pages2/complaint/complaint')
  const text = reports.getByPlaceholder('请填写问题描述以使是我们提供更好的服务')
  const send = reports.getByRole('button', { name: '提交' })

  await text.fill(' 上课时间改了没有通知 ')
  await reports.getByPlaceholder('请输入联系电话').fill('13800000001')
  await send.click()
  await phone.says('请选择投诉类型')
  await reports.getByText('投诉类型').click()
  await reports.getByText('班主任服务').click()
  await phone.choosePictures(2, () => reports.getByLabel('添加图片').click())
  await expect(reports.getByText('2/4')).toBeVisible()

  const answer = await phone.hold('index/complain/sub_complain')
  const sent = page.waitForRequest(/sub_complain/)
  await send.dblclick()
  expect((await sent).postDataJSON()).toEqual({
    type: 2,
    content: '上课时间改了没有通知',
    mobile: '13800000001',
    images: expect.stringMatching(/^\/files\/.+,\/files\/.+$/),
  })
  await phone.do('cutNetwork', true)
  await answer()
  await phone.says('网络不稳定，请重试')
  await expect(text).toHaveValue('上课时间改了没有通知')

  await phone.do('cutNetwork', false)
  await send.click()
  await expect(reports.getByText('提交时间')).toHaveCount(2)
  await reports.getByText('上课时间改了没有通知').click()
  const detail = phone.screen('pages2/complaint/detail')
  await detail.getByAltText('图片').last().click()
  await expect(detail.getByText('2 / 2')).toBeVisible()
  await phone.goBack()
  await expect(detail.getByText('2 / 2')).toBeHidden()
  await phone.goBack()
  await reports.getByRole('tab', { name: '投诉/建议' }).click()
  await expect(text).toHaveValue('')
})

test('feedback is answered, and can be supplemented once', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/complaint/complaint?typeText=建议反馈')
  const reports = phone.screen('pages2/complaint/complaint')
  await reports.getByRole('tab', { name: '历史信息' }).click()
  await reports.getByRole('button', { name: '反馈' }).click()
  await reports.getByText('新回复').click()
  const thread = phone.screen('pages2/complaint/detail1')
  await expect(thread.getByText('官方客服')).toBeVisible()

  await thread.getByText('补充问题').click()
  const text = thread.getByPlaceholder('请填写问题描述以使是我们提供更好的服务')
  await text.fill('还有答题卡')
  await phone.order({ path: 'index/feedback/sub_supplement', fail: 'drop' })
  const send = thread.getByRole('button', { name: '提交' })
  await send.click()
  await phone.says('网络不稳定，请重试')
  await send.click()
  await expect(thread.getByText('反馈提交成功')).toBeVisible()
  await phone.goBack()
  await expect(thread.getByText('还有答题卡')).toBeVisible()
  await expect(thread.getByText('补充问题')).toBeHidden()

  await phone.goBack()
  await expect(reports.getByText('提交时间')).toHaveCount(20)
  await expect(reports.getByText('新回复')).toBeHidden()
  await expect(reports.getByLabel('未读')).toHaveCount(0)
})

test('a question to the teachers waits until it has arrived, and leads back to where it was asked', async ({
  phone,
  page,
}) => {
  const ask = 'pages2/addQuestion/addQuestion'
  const about = JSON.stringify({ course_id: 101, chapter_id: 10111, obj_id: 101110005, type: '1' })
  await phone.start({ as: 'student' })
  await phone.open(`${ask}?props=${about}`)
  const text = phone.screen(ask).getByPlaceholder('可以告诉老师你不理解的地方...')
  await text.fill('为什么？')
  await phone.goBack()
  await phone.open(`${ask}?props=${about.replace('101110005', '101110006')}`)
  await expect(text).toHaveValue('')
  await phone.open(`${ask}?props=${about}`)
  await expect(text).toHaveValue('为什么？')

  const answer = await phone.hold('index/Qa/sub_question')
  const publish = async () => {
    await phone.screen(ask).getByText('确认发布').click()
    await page.getByRole('button', { name: '确定' }).click()
  }
  const sent = page.waitForRequest(/sub_question/)
  await publish()
  await sent
  await phone.do('cutNetwork', true)
  await answer()
  await phone.says('网络不稳定，请重试')
  await phone.do('cutNetwork', false)
  await publish()
  await expect(phone.screen(ask)).toBeHidden()

  await phone.open('pages2/addQuestion/myQuestion')
  const mine = phone.screen('pages2/addQuestion/myQuestion')
  await mine.getByText('未答疑').click()
  await expect(mine.getByText('为什么？', { exact: true })).toHaveCount(1)
  await mine.getByText('为什么？', { exact: true }).click()
  const detail = phone.screen('pages2/addQuestion/questionDetail')
  await detail.getByLabel('催促').click()
  await expect(detail.getByText('1人催促答疑')).toBeVisible()
  await detail.getByText('查看').click()
  await expect(phone.screen('pages1/topic_list/practice').getByText('第5题')).toBeVisible()
})

test('an answer that was read is no longer new, however late the service hears of it', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages2/addQuestion/myQuestion')
  const mine = phone.screen('pages2/addQuestion/myQuestion')
  await expect(mine.getByLabel('未读')).toHaveCount(2)
  const hear = await phone.hold('index/Qa/base_action', { isHeard: false })
  await mine.getByText('答疑已更新').click()
  const detail = phone.screen('pages2/addQuestion/questionDetail')
  await expect(detail.getByText('答疑老师')).toBeVisible()
  const listed = phone.replied('index/Qa/my_list')
  await phone.goBack()
  await hear()
  await listed
  await expect(mine.getByText('详情')).toHaveCount(1)
  await expect(mine.getByText('答疑已更新')).toBeHidden()
  await expect(mine.getByLabel('未读')).toHaveCount(1)
})

test('help is found by category and by a word, and customer service also after a lost request', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.order({ path: 'third/member/custom', fail: 'drop' })
  await phone.open('pages3/customerService/customerService')
  const help = phone.screen('pages3/customerService/customerService')
  await help.getByText('换了手机').waitFor()
  const answer = await phone.hold('third/problem/search')
  await help.getByText('播放与下载').click()
  await help.getByText('账号与学习').click()
  await expect(help.getByText('换了手机')).toBeVisible()
  await answer()
  await expect(help.getByText('换了手机')).toBeVisible()
  await help.getByText('联系客服').click()
  await page.getByText('扫码添加').tap()
  await page.getByAltText('客服二维码').click({ delay: 800 })
  await phone.confirm()
  await phone.says('保存成功')
  await phone.goBack()

  await help.getByText('搜索问题').click()
  const search = phone.screen('pages3/searchProblems/searchProblems')
  await expect(search.getByRole('searchbox')).toBeFocused()
  await page.keyboard.type(' 卡顿 ')
  await page.keyboard.press('Enter')
  await search.getByText('视频播放卡顿').click()
  const problem = phone.screen('pages3/problemDetail/problemDetail')
  await problem.getByAltText('图片').last().click()
  await expect(problem.getByText('1 / 2')).toBeVisible()
  await phone.goBack()
  await problem.getByLabel('播放视频').click()
  await expect(problem.getByRole('dialog', { name: '视频' })).toBeVisible()
})
